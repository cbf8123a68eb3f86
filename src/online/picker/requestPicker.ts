/*
 * Builds the picker with which a store requests goods from one bound supplier at a time. It wraps
 * the shared cart, hands it the rules for prices, shortages and dialogs, and keeps the current
 * supplier in a variable that these callbacks read. begin settles whose rows to load,
 * loadSearchGoods fetches them and switches supplier, and next leads to the confirm page. begin
 * has to load before it searches for a handed code.
 */
import { hiddenPrice } from '../../account/branches'
import { kept } from '../../core/keys'
import { getUrlParam, keepArguments, open, openOrReturn } from '../../core/navigation/address'
import { $list, type Request } from '../../core/servers/server'
import { confirm, lostMsg, toast, yesOrNo } from '../../core/tell'
import { uploadSCDMImg } from '../../goods/form/requests'
import type { PickerState } from '../../sale/picker/picker'
import { DIRECT_LINK } from '../../suppliers/records'
import { toldApart } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import { beginOrder, CONFIRM_PAGE, type OnlineRow, resumeOrder } from '../order/cart'
import type { BoundSupplier, SupplierGoodsRecord } from '../records'
import { askedOnce, createCart } from './createCart'
import { askRequestedLine } from './lineDialog'
import { requestRows } from './rows'

const isDirectLink = ({ sourceType }: BoundSupplier) => Number(sourceType) === DIRECT_LINK

/**
 * The path and the name of the id parameter both hang on the kind of supplier, so they have to
 * change together; the id is bindUserId either way. requestRows then puts the supplier's own goods
 * id into row.id.
 */
const offerOf = (supplier: BoundSupplier, loading: Request['loading']) =>
  $list<SupplierGoodsRecord>({
    url: `/Api/${isDirectLink(supplier) ? 'Wholesale' : 'OrderOnline'}/GetMinPackageGoodsWithAbleForPurchase`,
    data: isDirectLink(supplier) ? { storeId: supplier.bindUserId } : { targetStoreId: supplier.bindUserId },
    loading,
    lostMsg,
  }).then(requestRows)

/** The picker of a request: the offer of one bound supplier, and the cart that belongs to him. */
export function createRequestPicker(redraw: () => void, showsCost: () => boolean | undefined) {
  const held = resumeOrder<BoundSupplier>('request')
  const getSuppliers = askedOnce(() =>
    $list<BoundSupplier>({ url: '/Api/OrderOnline/GetAllBindSupplier', loading: true, lostMsg }),
  )
  /** Whose rows are shown. */
  let supplier: BoundSupplier | undefined

  const cart = createCart(
    {
      trade: 'request',
      // A function, because the supplier is not known yet when the cart is created and may change
      // later.
      partner: () => supplier,
      // A cost price of 0 or null counts as no price.
      isPriced: row => Boolean(row.costPrice),
      theirPrice: 'costPrice',
      soldOutText: '对方库存为0，请先联系对方补充',
      onShortage: () => toast('对方库存不足'),
      offerToAdd,
      // An undefined answer of showsCost hides the prices too.
      askLine: line => askRequestedLine(line, !showsCost()),
    },
    held.lines,
    redraw,
  )

  /** Supplier and cart change once his rows are there. Nothing is picked from another's meanwhile, nor ordered of him. */
  async function loadSearchGoods(next = supplier, changes: Partial<PickerState> = {}) {
    // A filter that is chosen ahead of the first rows holds for them.
    if (!next) return cart.show({ ...cart.state(), ...changes })
    const rows = await cart.newest(offerOf(next, supplier && changes.cart ? 'covered' : true))
    // Without rows nothing has been changed yet, so supplier, address and cart still belong
    // together.
    if (!rows) return
    // An empty array is truthy, so { cart: [] } begins a new order, while a load without `cart`
    // carries on the one that is held.
    if (changes.cart) beginOrder('request')
    supplier = next
    // Kept under the name that begin looks up first.
    keepArguments({ supplier: next.bindUserId })
    cart.offer(cart.reloaded(changes), rows)
  }

  const mayChangeSupplier = async () =>
    cart.state().cart.length === 0 || confirm('已有选择商品，是否切换供应商？', yesOrNo)

  async function offerToAdd(row: OnlineRow) {
    if (!supplier || !(await confirm('是否添加该商品?', { title: row.goodsName, ...yesOrNo }))) return
    // The page opens only after the picture is uploaded, as the upload is awaited among the
    // arguments. Other pictures are left out.
    open('onlineAddProducts', {
      concernBranch: Boolean(row.isMainChainStore),
      goodscode: row.targetStoreGoodsId,
      targetStoreId: kept.storeId.get(),
      showPrice: showsCost() !== false || undefined,
      postType: isDirectLink(supplier) ? 'PF' : 'ERP',
      baseGoodsId: row.baseGoodsId,
      storeid: supplier.bindingStoreId,
      img: row.minImgUrl?.includes('saveOss/add') ? await uploadSCDMImg(row.minImgUrl) : undefined,
    })
  }

  return {
    ...cart,
    supplier: () => supplier,
    loadSearchGoods,

    /** With the supplier that the address names, or the one of the cart that was left, or the first. */
    async begin() {
      const suppliers = await getSuppliers()
      if (suppliers.length === 0) return toast('请添加供应商')
      const bound = (id?: string | null) => suppliers.find(({ bindUserId }) => bindUserId === id)
      // Undefined when the cart is empty, or when its supplier is no longer among the bound ones;
      // then the load below starts with an empty cart.
      const ofCart = held.lines.length > 0 ? bound(held.partner?.bindUserId) : undefined
      const wanted = bound(getUrlParam('supplier')) ?? ofCart ?? suppliers[0]
      // Say the cart is of A and the address names B: the clerk is asked, a no loads A with the
      // cart kept, a yes loads B with an empty one. If the address names nobody, A is wanted
      // anyway and no question comes.
      if (ofCart && (wanted === ofCart || !(await mayChangeSupplier()))) await loadSearchGoods(ofCart)
      else await loadSearchGoods(wanted, { cart: [] })
      await cart.searchHandedCode()
    },

    async chooseSupplier() {
      const suppliers = await getSuppliers()
      if (suppliers.length === 0) return toast('请添加供应商')
      const nameOf = toldApart(suppliers, ({ supplierName, phone }) => [supplierName, phone])
      const next = await pickOption('选择供应商', suppliers, nameOf)
      // Choosing the current supplier again must not empty the cart, so he is ruled out before the
      // question. The comparison is by object, not by id.
      if (next && next !== supplier && (await mayChangeSupplier())) await loadSearchGoods(next, { cart: [] })
    },

    next() {
      if (!supplier) return toast('请选择供应商')
      openOrReturn(CONFIRM_PAGE, {
        concernBranch: true,
        onlinePurchase: true,
        hiddenPrice: hiddenPrice(showsCost()),
        sourceType: supplier.sourceType,
      })
    },
  }
}

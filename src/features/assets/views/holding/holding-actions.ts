// What can be done with the purchases of an asset: listed, made one, changed, deleted.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Holding } from '#core/model/assets/holdings.ts';
import { goBack } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import {
  deletePurchase,
  isCostKnown,
  isMergeable,
  mergePurchases,
  moneyWithProvider,
  salesWithProvider,
} from '../../store/deals.ts';
import { openPurchase } from '../open.tsx';
import { showPurchases } from '../portfolio/purchases-sheet.tsx';
import { deleteText, editText, goesAlongText, mergeText, purchasesText } from '../texts.ts';

/**
 * Offers what can be done with one holding and runs the choice. The number of lots and the
 * permissions decide the options: a single purchase can be edited or deleted directly, while
 * several can be listed or merged. Merging and deleting each ask for confirmation first. As these
 * are plain functions and not components, they read state from appStore and take their texts from
 * tr instead of using hooks.
 */
type Action = ChoiceOption & { readonly run: () => unknown };

export async function showHoldingActions(holding: Holding) {
  const permissions = appStore().get(permissionSetProvider);
  const [mayEdit, mayDelete] = [permissions.allows('daraei_update'), permissions.allows('daraei_delete')];
  const { key, typeId, lots, type } = holding;
  const isSingle = lots.length === 1;
  // An entry that does not apply evaluates to false and is filtered out below. Merging requires
  // both permissions, since it turns several purchases into one; with three lots and only the
  // right to edit, the list of purchases is all that remains.
  const options: readonly (Action | false)[] = [
    !isSingle && {
      key: 'lots',
      label: purchasesText(tr, lots.length),
      icon: 'layers',
      run: () => showPurchases(key, { hasPageLink: false }),
    },
    !isSingle &&
      mayEdit &&
      mayDelete &&
      isMergeable(typeId) && { key: 'merge', label: mergeText(tr), icon: 'merge_type', run: () => merge(holding) },
    isSingle &&
      mayEdit && { key: 'edit', label: editText(tr), icon: 'edit', run: () => openPurchase(lots[0]!.purchase) },
    isSingle &&
      mayDelete && {
        key: 'delete',
        label: deleteText(tr),
        icon: 'delete_outline',
        tone: 'danger',
        run: () => remove(holding),
      },
  ];
  const offered = options.filter((option) => option !== false);
  const chosen = await showActionSheet({ title: type.name, options: offered });
  // If the sheet closes without a choice that matches a key, find gives undefined and nothing
  // runs.
  await offered.find((option) => option.key === chosen)?.run();
}

async function merge({ typeId, lots: { length }, type: { name } }: Holding) {
  // Checked before the question, as costs that are unknown cannot be averaged. By weight, 2 bought
  // at 100 and 3 at 200 come to 800 / 5 = 160 each.
  if (!isCostKnown(typeId)) {
    showToast({
      kind: 'info',
      title: tr(
        'یکی کردن ممکن نیست: بهای خریدِ یکی از خریدها خالی است یا نرخِ ارزش در دسترس نیست. اول آن را کامل کن.',
        'Can’t merge: a purchase has no price or its currency has no rate. Complete it first.',
        'لا يمكن الدمج: إحدى المشتريات بلا سعر أو لا يتوفر سعر صرف لعملتها. أكملها أولًا.',
      ),
    });
    return;
  }
  const confirmed = await showConfirmSheet({
    title: tr(
      `${length} خریدِ ${name} یکی شوند؟`,
      `Merge ${length} ${name} purchases?`,
      `دمج ${length} عمليات شراء لـ${name}؟`,
    ),
    message: tr(
      'مقدارها و بهاها جمع می‌شوند و قیمتِ خرید میانگینِ وزنی می‌شود. تاریخ و قیمتِ تک‌تکِ خریدها دیگر در «تاریخچه» نمی‌ماند و این کار برگشت‌پذیر نیست.',
      'Quantities and costs are summed and the purchase price becomes the weighted average. Individual purchase dates and prices will no longer appear in History, and this cannot be undone.',
      'تُجمع الكميات والتكاليف ويصبح سعر الشراء متوسطًا مرجحًا. لن تظهر تواريخ وأسعار المشتريات الفردية في السجل بعد الآن، ولا يمكن التراجع.',
    ),
    confirmLabel: mergeText(tr),
    icon: 'merge_type',
    destructive: true,
  });
  if (!confirmed) return;
  const answer = await mergePurchases(typeId);
  // A failure arrives as a value with ok false rather than as an exception, so it has to be looked
  // at here to be shown.
  if (answer.ok) tick();
  else showErrorToast(answer.error);
}

async function remove({ lots }: Holding) {
  // Relies on the delete option being offered only for exactly one lot; with more, just the first
  // purchase would be removed.
  const { purchase } = lots[0]!;
  const { get } = appStore();
  // Has to come before the money lookup, which takes these ids; the counts of both go into the
  // question.
  const saleIds = get(salesWithProvider)(purchase);
  const money = get(moneyWithProvider)(purchase, saleIds).length;
  const confirmed = await showConfirmSheet({
    title: tr('حذف دارایی؟', 'Delete asset?', 'حذف الأصل؟'),
    message: goesAlongText(tr, { sales: saleIds.length, money }),
    confirmLabel: deleteText(tr),
    icon: 'delete_outline',
    destructive: true,
  });
  if (!confirmed) return;
  // Leaves the page before the purchase is deleted, so that the page of this asset is not what
  // stays open once it is gone.
  goBack('/app/daraei');
  deletePurchase(purchase);
}

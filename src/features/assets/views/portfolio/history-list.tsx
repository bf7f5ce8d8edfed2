// Everything that was bought and sold, the newest first.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { assetTypeProvider, dealsProvider } from '#core/money/assets.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { type Deal, dealsOf } from '../../logic/deals.ts';
import { moneyOfSaleProvider } from '../../store/deals.ts';
import { PurchaseSwipe } from '../deals/purchase-swipe.tsx';
import { openPurchase, openSale } from '../open.tsx';
import { goesAlongText, historyText } from '../texts.ts';

/**
 * Lists purchases and sales together, in a sheet or, through HistoryList, inside another page.
 * dealsOf joins the two into one list of deals, and DealRow wraps each in the swipe that fits it:
 * a purchase uses PurchaseSwipe, a sale sets up its own deletion here. Both put the same
 * DealContent inside, so the two sides look alike apart from arrow, colour and wording.
 */
export const showHistory = () =>
  showAppSheet<void>(() => (
    <AppSheetFrame title={<HistoryTitle />}>
      <HistoryList />
    </AppSheetFrame>
  ));

/**
 * A component of its own because useTexts is a hook and showHistory, a plain function, may not
 * call one.
 */
const HistoryTitle = () => historyText(useTexts());

export function HistoryList() {
  const t = useTexts();
  const deals = useAtomValue(dealsProvider);
  // No data is not the same as no deals: the first draws nothing, and only a list that is really
  // empty says that there is no history.
  if (!deals) return null;
  const all = dealsOf(deals.purchases, deals.sales);
  if (all.length === 0) {
    return (
      <EmptyStateView
        icon="history"
        message={t(
          'خرید و فروش‌های تو اینجا به‌ترتیبِ تاریخ نمایش داده می‌شن.',
          'Your buys and sells appear here in date order.',
          'تظهر عمليات الشراء والبيع هنا مرتبة حسب التاريخ.',
        )}
        title={t('تاریخچه‌ای نیست', 'No history yet', 'لا يوجد سجل بعد')}
      />
    );
  }
  // Keyed by the deal and not by its place, so a row keeps its own state when a newer deal pushes
  // it down.
  return <IncrementalListView itemBuilder={(deal) => <DealRow deal={deal} key={deal.id} />} items={all} />;
}

/**
 * Two rights count separately: without the one to update, the row gets no press handler, and
 * without the one to delete, a sale cannot be swiped away. A person with neither can still read
 * the history.
 */
function DealRow({ deal }: { deal: Deal }) {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const moneyOfSale = useAtomValue(moneyOfSaleProvider);
  const mayUpdate = permissions.allows('daraei_update');
  const content = <DealContent deal={deal} />;
  // A deal carries either `purchase` or `sale`, and the presence of the field tells which; after
  // this branch TypeScript knows that a sale is left.
  if ('purchase' in deal) {
    const { purchase } = deal;
    return (
      <PurchaseSwipe onPress={mayUpdate ? () => void openPurchase(purchase) : undefined} purchase={purchase}>
        {content}
      </PurchaseSwipe>
    );
  }
  const { sale } = deal;
  // The ids that the deletion takes along also give the count in the question, so the person
  // confirms exactly as many as are named: two ids, and the text is made for two.
  const moneyIds = moneyOfSale(sale);
  return (
    <SwipeToDelete
      alsoDeletes={moneyIds}
      canDelete={permissions.allows('daraei_delete')}
      confirmMessage={goesAlongText(t, { money: moneyIds.length })}
      deletedMessage={t('حذف شد', 'Deleted', 'تم الحذف')}
      itemId={sale.id}
      onDelete={laterDeletion(['remove', 'daraei-foroush', [sale.id]])}
      onPress={mayUpdate ? () => void openSale(sale) : undefined}
    >
      {content}
    </SwipeToDelete>
  );
}

function DealContent({ deal }: { deal: Deal }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The current type wins over the one in the deal, so a new name or icon shows in old deals as
  // well. If the lookup finds none, the deal's own type keeps the row readable.
  const type = useAtomValue(assetTypeProvider(deal.type.id)) ?? deal.type;
  const isPurchase = 'purchase' in deal;
  // One class colours the arrow, its tinted square and the quantity, since `bg-current` takes over
  // the colour of the text.
  const color = isPurchase ? 'text-success' : 'text-danger';
  // The unit follows the type that was just chosen, but the decimals come from the deal itself.
  const quantity = quantityText(deal.quantity, { unit: type.unit, decimals: deal.decimals }, language);
  return (
    <div className="flex items-center gap-12 rounded-16 border border-border px-12 py-10">
      <span className={`grid size-36 shrink-0 place-items-center rounded-12 bg-current/12 ${color}`}>
        <Icon name={isPurchase ? 'south_west' : 'north_east'} size={18} />
      </span>
      <div className="flex whole-words flex-wrap items-center justify-between gap-x-12 gap-y-2">
        <span className="min-w-0">
          <span className="flex items-center gap-6 text-body font-bold">
            <AssetIcon iconKey={type.icon} kind={type.category} size={20} />
            <span className="line-clamp-2">{type.name || t('دارایی', 'Asset', 'أصل')}</span>
          </span>
          <span className="block text-caption text-text-muted">
            {deal.date ? formatJalaliDateLong(deal.date, language) : t(...words.noDate)}
          </span>
        </span>
        <span className="ms-auto flex flex-col items-end">
          <span className={`text-caption font-bold ${color}`}>
            {isPurchase
              ? t(`خرید ${quantity}`, `Bought ${quantity}`, `شراء ${quantity}`)
              : t(`فروش ${quantity}`, `Sold ${quantity}`, `بيع ${quantity}`)}
          </span>
          {deal.amount && <Amount className="text-body font-bold" text={money.own(deal.amount, deal.currencyId)} />}
        </span>
      </div>
    </div>
  );
}

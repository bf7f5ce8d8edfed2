// One asset of the list: how much of it there is, what it is worth, what it earned.
import { useAtomValue } from 'jotai';
import { type ReactNode, useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Holding } from '#core/model/assets/holdings.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatPercent } from '#core/model/format.ts';
import { holdingProvider } from '#core/money/assets.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type SwipeAction, SwipeActionRow } from '#core/ui/lists/swipe-action-row.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { gapsOf, gapTexts } from '../../logic/completeness.ts';
import { PurchaseSwipe } from '../deals/purchase-swipe.tsx';
import { openHolding, openPurchaseForm, openSaleForm } from '../open.tsx';
import { buyText, purchasesText, sellText } from '../texts.ts';
import { completeLot } from './incomplete-sheet.tsx';
import { showPurchases } from './purchases-sheet.tsx';

/**
 * Draws one holding as a swipeable row. HoldingRow reads the holding by its key, works out which
 * trades the person may start, and picks one of two wrappers: a holding with a single purchase
 * acts as that purchase, while one with several opens the sheet that lists them. Content lays out
 * the icon, name, quantity and worth inside either wrapper. Result fills the last line with the
 * profit, or with a button that leads through completeLot to the form where the missing figure is
 * entered.
 */
export interface HoldingRowProps {
  holdingKey: string;
  /** The person gave its price long ago. */
  hasOldPrice: boolean;
}

/** Takes its own price: a tick of another asset does not draw it anew. */
export function HoldingRow({ holdingKey, hasOldPrice }: HoldingRowProps) {
  const t = useTexts();
  // Content puts this id on the name and both wrappers point to it through labelledBy, so the row
  // is announced by the asset's name.
  const nameId = useId();
  const holding = useAtomValue(holdingProvider(holdingKey));
  const mayTrade = useAtomValue(permissionSetProvider).allows('daraei_create');
  // A key whose holding is gone, or has no purchases left, draws nothing. The code below relies on
  // this check: lots[0] is read with a non-null assertion here and in Result.
  if (!holding || holding.lots.length === 0) return null;
  const { typeId, lots, type } = holding;
  // Without the create permission or a type id the list is empty. That takes away the swipe
  // buttons and, in the row with several purchases, the long press as well.
  const actions: readonly SwipeAction[] =
    mayTrade && typeId
      ? [
          { key: 'buy', label: buyText(t), icon: 'add_shopping_cart', color: 'success' },
          { key: 'sell', label: sellText(t), icon: 'sell', color: 'warning' },
        ]
      : [];
  // Shared by the swipe buttons and the long-press menu. An undefined key matches neither branch,
  // so a menu that yields no choice does nothing.
  const run = (key: string | undefined) => {
    if (key === 'buy') void openPurchaseForm({ typeId });
    if (key === 'sell') void openSaleForm({ typeId });
  };
  const content = <Content hasOldPrice={hasOldPrice} holding={holding} nameId={nameId} />;
  // With one purchase the row stands for that purchase: a tap goes straight to its page instead of
  // opening a list with one entry. The tour is told of the tap before the page changes.
  if (lots.length === 1) {
    const { purchase } = lots[0]!;
    return (
      <PurchaseSwipe
        actions={actions}
        bottomGap={10}
        labelledBy={nameId}
        onAction={run}
        onPress={() => {
          tellTour('daraei.page.rowTapped');
          openHolding(purchase.id);
        }}
        purchase={purchase}
      >
        {content}
      </PurchaseSwipe>
    );
  }
  // Offers the swipe actions again as a menu. The options drop the colour and keep the keys, so
  // run can handle the answer in the same way.
  const showMenu = async () =>
    run(
      await showActionSheet({
        title: type.name,
        options: actions.map(({ key, label, icon }) => ({ key, label, icon })),
      }),
    );
  return (
    <div className="pb-10">
      <SwipeActionRow
        actions={actions}
        labelledBy={nameId}
        onAction={run}
        onLongPress={actions.length > 0 ? showMenu : undefined}
        onPress={() => void showPurchases(holdingKey)}
      >
        {content}
      </SwipeActionRow>
    </div>
  );
}

interface ContentProps {
  holding: Holding;
  hasOldPrice: boolean;
  nameId: string;
}

function Content({ holding, hasOldPrice, nameId }: ContentProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The count of purchases appears from two upwards, and the chip about a missing rate when
  // unknown is 'rate'. The worth is written in either case, from the value that the holding
  // carries.
  const { type, lots, quantity, decimals, value, unknown } = holding;
  return (
    <div className="capped-growth flex items-center gap-12 rounded-16 border border-border p-12">
      <AssetIcon iconKey={type.icon} kind={type.category} size={40} />
      <div className="flex whole-words flex-wrap items-center justify-between gap-x-12 gap-y-4">
        <div className="flex min-w-0 flex-col gap-2">
          <span className="line-clamp-2 text-body-large font-bold" id={nameId}>
            {type.name || t('دارایی', 'Asset', 'أصل')}
          </span>
          <span className="flex flex-wrap items-center gap-x-8 gap-y-2 text-caption text-text-muted">
            <bdi>{quantityText(quantity, { unit: type.unit, decimals }, language)}</bdi>
            {lots.length > 1 && (
              <span className="inline-flex items-center gap-4">
                <Icon name="layers" size={14} />
                {purchasesText(t, lots.length)}
              </span>
            )}
            {unknown === 'rate' && (
              <StatusChip icon="info_outline" label={t('نرخ نامشخص', 'No rate', 'لا يوجد سعر')} variant="warning" />
            )}
          </span>
        </div>
        <div className="ms-auto flex max-w-full flex-col items-end gap-2 text-end">
          <Amount className="text-body-large font-extrabold" text={money.ofRials(value)} wraps />
          <Result hasOldPrice={hasOldPrice} holding={holding} />
        </div>
      </div>
      <Icon className="-me-4 text-text-faint" name="chevron_right" size={18} />
    </div>
  );
}

/** The profit, or the step that makes it known. */
function Result({ holding, hasOldPrice }: Omit<ContentProps, 'nameId'>) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // This permission decides whether the person gets a button or plain text: without it a gap is
  // named but cannot be filled, and an old price is not questioned.
  const mayUpdate = useAtomValue(permissionSetProvider).allows('daraei_update');
  const { profit, profitPercent, lots } = holding;
  // Null means that the profit is not known, which differs from a profit of zero. The first gap of
  // the first purchase is taken, so there is at most one step in the row; if that purchase has no
  // gap, the line stays empty.
  if (profit === null) {
    const [lot] = lots;
    const [gap] = gapsOf(lot!, holding);
    if (!gap) return null;
    const { missing, step } = gapTexts[gap];
    if (!mayUpdate) return <span className="text-caption text-text-muted">{t(...missing)}</span>;
    return <Step icon="add" label={t(...step)} onPress={() => void completeLot({ lot: lot!, holding }, gap)} />;
  }
  // Zero counts as a gain. The arrow and the colour carry the sign, so the figure is written
  // without one: a profitPercent of -3.2 becomes a red arrow down beside 3.2 percent. When the
  // percentage is null, the amount of money takes its place.
  const isGain = profit >= 0;
  return (
    <>
      <span className={`flex items-center gap-2 text-caption font-bold ${isGain ? 'text-success' : 'text-danger'}`}>
        <Icon name={isGain ? 'arrow_drop_up' : 'arrow_drop_down'} size={18} />
        <span>
          {profitPercent === null
            ? money.ofRials(Math.abs(profit))
            : formatPercent(Math.abs(profitPercent), language, 1)}
        </span>
      </span>
      {hasOldPrice && mayUpdate && (
        <Step
          icon="update"
          label={t('ارزشش هنوز همینه؟', 'Still worth this?', 'هل ما زالت قيمته هكذا؟')}
          onPress={() => void completeLot({ lot: lots[0]!, holding }, 'price')}
        />
      )}
    </>
  );
}

const Step = (props: { icon: 'add' | 'update'; label: string; onPress: () => void }): ReactNode => (
  <AppButton {...props} size="xs" variant="tertiary" />
);

// The installments of a loan as a timeline: what was paid, what is due now, what follows.

import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { RecordSyncStatusLine, useRecordSyncState } from '#core/live/sync-marks.tsx';
import type { AghsatEntryState } from '#core/model/enums/installments.ts';
import type { InstallmentScheduleItem } from '#core/model/installments/schedule.ts';
import { findPayment } from '#core/model/installments/taking-back.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconLabelButton } from '#core/ui/buttons/icon-label-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { openReceipts } from '#features/files/index.ts';
import type { PlanView } from '../../logic/plan-view.ts';
import { currencyOf, daysText, noDateText } from '../../logic/texts.ts';
import { receiptsPlaceOf } from '../../store/changes.ts';
import { WorthInUnit } from '../analysis/worth-in-unit.tsx';
import { openPaymentSheet } from '../open.tsx';
import { askToTakeBack, takenBackWith } from './payment-actions.ts';
import { showPaymentDetails } from './payment-details.tsx';
import { PaymentPhotos } from './payment-photos.tsx';
import type { PlanTabProps } from './plan-screen.tsx';
import { SettledBanner } from './summary.tsx';

/**
 * Draws the schedule of a loan as a column of rows joined by a line, with the earlier paid ones
 * folded behind a button. The list decides where to start and which row is last; a row then works
 * out from its item and the permission whether it can be opened, paid or taken back. Tapping a
 * paid row shows the details of its payment, tapping the current one opens the payment sheet. The
 * colours here are keyed by the state of an installment and colour the dot, the days label and the
 * box of a row alike.
 */
const colors: Readonly<Record<AghsatEntryState, string>> = {
  paid: readableColorOf('success'),
  current: readableColorOf('primary'),
  overdue: readableColorOf('danger'),
  upcoming: colorOf('textMuted'),
  pendingSetup: colorOf('textMuted'),
};

/** Fewer paid ones take no room that is worth folding them. */
const fewestToFold = 4;

/**
 * Folding cuts rows off the front of the schedule, so it counts on the paid installments standing
 * first in it. A settled plan is not folded at all: it shows the banner and the whole list.
 */
export function Schedule({ view, mayPay }: PlanTabProps) {
  const t = useTexts();
  const { plan, schedule, status } = view;
  // The number of paid ones comes from the plan, the total from the schedule that was built for
  // it.
  const [paid, count] = [plan.tedadAghsatPardakhtShode, schedule.length];
  // Goes from false to true and not back: the button vanishes once it is pressed, and the list
  // folds again when the tab is opened anew. With 5 paid of 12, folded is 4 and the list starts at
  // the fifth, the last paid one; with 3 paid, folded is 0 and all twelve show.
  const [showsAll, setShowsAll] = useState(false);
  // The one that is due now stands at the top, below the last one that was paid.
  const folded = showsAll || status === 'paid' || paid < fewestToFold ? 0 : paid - 1;
  // The index that the list hands to a row counts from the cut, so folded is added before it is
  // compared with the end. With 12 installments and 4 folded, the last row has index 7, and 4 + 7
  // is 11. Without that sum the last row would still draw a line below itself. The tour step, by
  // contrast, belongs to the first row that is visible, whichever installment that is.
  return (
    <TourTarget stepKey="aghsat.detail.schedule.list">
      <TitledCard
        icon="event_note"
        title={t('برنامه‌ی اقساط', 'Installment schedule', 'جدول الأقساط')}
        trailing={
          <span className="text-caption text-text-secondary">
            {t(`${paid} از ${count} قسط`, `${paid} of ${count} installments`, `${paid} من ${count} قسط`)}
          </span>
        }
      >
        {status === 'paid' && (
          <div className="pb-14">
            <SettledBanner />
          </div>
        )}
        {folded > 0 && (
          <div className="pb-14">
            <AppButton
              icon="expand_more"
              label={t(
                `${folded} قسطِ پرداخت‌شده‌ی قبلی`,
                `${folded} earlier installments, paid`,
                `${folded} أقساط سابقة مدفوعة`,
              )}
              onPress={() => setShowsAll(true)}
              size="sm"
              variant="light"
            />
          </div>
        )}
        <IncrementalListView
          itemBuilder={(item, index) => (
            <TourTarget stepKey={index === 0 ? 'aghsat.detail.schedule.row' : undefined}>
              <ScheduleRow isLast={folded + index === count - 1} item={item} mayPay={mayPay} view={view} />
            </TourTarget>
          )}
          items={schedule.slice(folded)}
        />
      </TitledCard>
    </TourTarget>
  );
}

/**
 * What a row needs beyond the props of the tab. isLast is meant against the whole schedule, and it
 * drops both the connecting line and the margin below.
 */
interface RowProps extends PlanTabProps {
  item: InstallmentScheduleItem;
  isLast: boolean;
}

/**
 * Paid, payable and other rows share this one layout. A paid or payable row gets a button over its
 * whole area, a payable one also a tinted box, and the rest are plain text that cannot be pressed.
 */
function ScheduleRow({ view, item, isLast, mayPay }: RowProps) {
  const { plan } = view;
  const { index, state, amount, partPaid, dueDate, daysToDue, paidAt, itemId, isCurrent } = item;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The state picks the colour, while isCurrent decides about paying. An overdue installment that
  // is the current one is therefore payable and shown in the danger colour.
  const color = colors[state];
  const isPaid = state === 'paid';
  // Being the current one is not enough: without the permission the row has no box, no pay label
  // and no button.
  const canPay = isCurrent && mayPay;
  // The index counts from zero and people count from one, so index 0 reads as installment 1. The
  // same name labels the button for screen readers and titles the payment details.
  const name = t(`قسط ${index + 1}`, `Installment ${index + 1}`, `القسط ${index + 1}`);
  // Needs both the permission and an answer from takenBackWith for the item of this row. A paid
  // row offers it inside the details, a partly paid one as a button in the row itself.
  const mayTakeBack = mayPay && takenBackWith(view, itemId) !== undefined;
  const takeBack = () => void askToTakeBack(view);
  // The button that calls this is drawn for paid and payable rows alone, so a row that is not paid
  // is known to be payable here and the permission need not be asked again.
  const open = () => {
    tick();
    if (!isPaid) return void openPaymentSheet(plan);
    // The schedule item carries no note, so it is read from the item of the plan with the same id.
    // It is null if there is no such item or it has no description.
    const note = plan.items.find(({ id }) => id === itemId)?.description ?? null;
    // itemId! counts on a paid row carrying the id of its item. Without the right to take back,
    // undefined goes in place of the action.
    void showPaymentDetails(
      plan,
      { itemId: itemId!, title: name, amount, paidAt, due: dueDate, note },
      mayTakeBack ? takeBack : undefined,
    );
  };
  const text = (value: number) => money.own(value, currencyOf(plan));
  // The button that covers the row is a sibling of the content, not its parent, because HTML does
  // not allow buttons inside a button and the content has some of its own, such as those for
  // receipts and for taking back. The worth in another unit is counted from what is still open:
  // with an amount of 500 and 200 paid in part, from 300. A paid row uses the full amount with its
  // payment date, and a row in pendingSetup shows no worth.
  return (
    <div className="capped-growth flex gap-12">
      <span aria-hidden="true" className="flex flex-col items-center">
        <span
          className="grid size-22 shrink-0 place-items-center rounded-full border-2 text-surface"
          style={{ borderColor: color, background: isPaid ? color : undefined }}
        >
          {isPaid && <Icon name="check" size={12} />}
        </span>
        {!isLast && <span className="w-2 grow bg-divider" />}
      </span>
      <div
        className={`relative min-w-0 grow ${isLast ? '' : 'mb-12'} ${canPay ? 'rounded-12 border px-12 py-10' : ''}`}
        style={canPay ? { background: tintOf(color, 8), borderColor: tintOf(color, 25) } : undefined}
      >
        {(isPaid || canPay) && <Button aria-label={name} className="absolute inset-0 rounded-12" onPress={open} />}
        <div className="stretched-button-content relative">
          <p className="flex flex-wrap items-center gap-x-8 gap-y-2">
            <span className="text-body font-bold">{name}</span>
            {!isPaid && daysToDue !== null && (
              <span
                className="rounded-full px-7 py-2 text-label-small font-bold"
                style={{ background: tintOf(color), color }}
              >
                {daysText(t, daysToDue)}
              </span>
            )}
            <span className="ms-auto text-caption text-text-secondary">
              {dueDate ? formatJalaliDateLong(dueDate, language) : noDateText(t)}
            </span>
          </p>
          <p className="flex flex-wrap items-center gap-x-8 gap-y-2 pt-5">
            <span className="min-w-0 max-w-full">
              <KeyFigure of="part" text={text(amount)} />
            </span>
            {itemId && <PaymentPhotos itemId={itemId} plan={plan} />}
            {isPaid && (
              <span className="ms-auto flex items-center gap-4 text-label-small font-bold text-success">
                <Icon name="done_all" size={13} />
                {t('پرداخت‌شده', 'Paid', 'مدفوع')}
                {paidAt && ` • ${formatJalaliDateLong(paidAt, language)}`}
              </span>
            )}
            {canPay && (
              <span
                className="ms-auto rounded-full px-12 py-5 text-label-medium font-bold"
                style={{ background: tintOf(color), color }}
              >
                {t('پرداخت', 'Pay', 'دفع')}
              </span>
            )}
          </p>
          {state !== 'pendingSetup' && (
            <WorthInUnit
              amount={isPaid ? amount : amount - partPaid}
              paidAt={isPaid ? paidAt : undefined}
              plan={plan}
            />
          )}
          {itemId && <PaymentSync itemId={itemId} view={view} />}
          {partPaid > 0 && (
            <p className="flex items-center gap-6 pt-7 text-label-small font-bold text-warning">
              <Icon name="hourglass_empty" size={12} />
              <span className="min-w-0 grow">
                {t(
                  `${text(partPaid)} از ${text(amount)} پرداخت شده`,
                  `${text(partPaid)} of ${text(amount)} paid`,
                  `تم دفع ${text(partPaid)} من ${text(amount)}`,
                )}
              </span>
              {itemId && (
                <IconLabelButton
                  icon="attach_file"
                  label={t('رسیدهای این پرداخت', 'Receipts for this payment', 'إيصالات هذه الدفعة')}
                  onPress={() => void openReceipts('aghsatPardakht', receiptsPlaceOf(plan, itemId))}
                />
              )}
              {mayTakeBack && (
                <IconLabelButton
                  color={readableColorOf('danger')}
                  icon="delete_outline"
                  label={t(...words.delete)}
                  onPress={takeBack}
                />
              )}
            </p>
          )}
        </div>
      </div>
    </div>
  );
}

/** Says of a payment that it could not leave this device yet. */
export function PaymentSync({ view, itemId }: { view: PlanView; itemId: string }) {
  // The sync state is kept under the id of the payment, which can differ from the id of the item.
  // If no payment is found for the item, the id of the item itself is used, so the hook is called
  // with an id in either case.
  const paymentId = findPayment(view.plan, itemId)?.id ?? itemId;
  return <RecordSyncStatusLine state={useRecordSyncState('aghsat-pardakht', paymentId)} />;
}

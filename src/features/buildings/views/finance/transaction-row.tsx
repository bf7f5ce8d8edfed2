// One thing that a building paid or received.
import type { Texts } from '#core/model/language.ts';
import type { BuildingTransaction } from '#core/model/records/building.ts';
import { KeyFigure, RecordRow } from '#core/money/index.ts';
import type { RecordRowProps } from '#core/money/record-row.tsx';
import { useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { shareStatuses, transactionText, unitText } from '../../logic/texts.ts';

/**
 * Draws one building transaction as a record row and words the question asked before it is
 * deleted. The row passes its actions and handlers through from the caller and fills in amount,
 * sign, colour and chip from the record. paidWarning replaces the usual question if somebody has
 * already paid towards it.
 */
interface TransactionRowProps extends Partial<Pick<RecordRowProps, 'actions' | 'onAction' | 'onDelete' | 'onPress'>> {
  transaction: BuildingTransaction;
}

/**
 * Looked up once for all rows. This works outside a component because the label is still a triple,
 * put into words by t at each render.
 */
const waiting = shareStatuses.waiting_confirmation;

/** Only its manager can do something with it. */
export function TransactionRow({ transaction, ...more }: TransactionRowProps) {
  const { id, type, category, mablagh, tarikh, description, payments } = transaction;
  const t = useTexts();
  const dayText = useDayText();
  const rials = useRials();
  // Only 'hazine' counts as money going out; any other type is shown as money coming in. With a
  // mablagh of 500, the first gives -500 in the danger colour and the second 500 in the success
  // colour.
  const isExpense = type === 'hazine';
  // One waiting payment is enough for the chip, however many others are settled. The caller's
  // props are spread first, so the values set here would win over any of the same name.
  return (
    <RecordRow
      {...more}
      amount={
        <KeyFigure
          className={isExpense ? 'text-danger' : 'text-success'}
          of="record"
          text={rials(isExpense ? -mablagh : mablagh, { signed: true })}
        />
      }
      chip={
        payments.some(({ status }) => status === 'waiting_confirmation') && (
          <StatusChip icon={waiting.icon} label={t(...waiting.label)} variant={waiting.variant} />
        )
      }
      confirmMessage={paidWarning(t, transaction)}
      date={tarikh && dayText(tarikh)}
      deletedMessage={t('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة')}
      detail={description}
      icon={<IconTile icon={isExpense ? 'south_west' : 'north_east'} tone={isExpense ? 'danger' : 'success'} />}
      id={id}
      name={category?.name || transactionText(t)}
    />
  );
}

/** Undefined when nobody paid for it: then the usual question is enough. */
function paidWarning(t: Texts, { payments }: BuildingTransaction): string | undefined {
  // Returning undefined leaves confirmMessage unset.
  if (payments.length === 0) return;
  // A payment with a payer shows the unit followed by that payer in brackets, one without shows
  // the unit alone. Payments are not grouped, so a unit with two payments is listed twice. The
  // separator is translated too, since Persian and Arabic use another comma.
  const payers = payments
    .map(({ unitNumber, payer }) => (payer ? `${unitText(t, unitNumber)} (${payer})` : unitText(t, unitNumber)))
    .join(t('، ', ', ', '، '));
  return t(
    `پرداخت‌شده از طرف: ${payers}. با حذف، این پرداخت‌ها هم پاک می‌شود و هر پرداخت‌کننده خبر می‌گیرد که چقدر داده بود.`,
    `Already paid by: ${payers}. Deleting removes these payments too, and each payer is told how much they had paid.`,
    `دُفع من قِبل: ${payers}. يحذف ذلك هذه الدفعات أيضًا، ويُبلَّغ كل دافع بما كان قد دفعه.`,
  );
}

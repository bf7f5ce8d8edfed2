// One thing that a building paid or received.
import type { BuildingTransaction } from '#core/model/records/building.ts';
import { KeyFigure, RecordRow } from '#core/money/index.ts';
import type { RecordRowProps } from '#core/money/record-row.tsx';
import { useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { transactionText } from '../../logic/texts.ts';

interface TransactionRowProps extends Partial<Pick<RecordRowProps, 'actions' | 'onAction' | 'onDelete' | 'onPress'>> {
  transaction: BuildingTransaction;
}

/** Only its manager can do something with it. */
export function TransactionRow({ transaction, ...more }: TransactionRowProps) {
  const { id, type, category, mablagh, tarikh, description } = transaction;
  const t = useTexts();
  const dayText = useDayText();
  const rials = useRials();
  const isExpense = type === 'hazine';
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
      date={tarikh && dayText(tarikh)}
      deletedMessage={t('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة')}
      detail={description}
      icon={<IconTile icon={isExpense ? 'south_west' : 'north_east'} tone={isExpense ? 'danger' : 'success'} />}
      id={id}
      name={category?.name || transactionText(t)}
    />
  );
}

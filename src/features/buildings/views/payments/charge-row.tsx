// One charge of the person: what it is for, how it stands, and what can be done about it.
import type { OwnCharge } from '#core/model/records/building.ts';
import { KeyFigure, RecordRow } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { declareText, shareStatuses, titleOf, unitText } from '../../logic/texts.ts';
import { openDeclaration } from '../open.tsx';
import { ReceiptButton } from './receipt-button.tsx';

/**
 * The row takes any status; isAmongAll changes what surrounds the charge, not the charge itself.
 */
interface ChargeRowProps {
  charge: OwnCharge;
  /** Among those of all buildings. */
  isAmongAll?: boolean;
}

/**
 * Outside the list of all buildings a row neither names its building nor offers to declare the
 * payment; only the receipt button can remain.
 */
export function ChargeRow({ charge, isAmongAll = false }: ChargeRowProps) {
  const { id, mablagh, status, unit, transaction, receiptId, dueDate } = charge;
  const t = useTexts();
  const dayText = useDayText();
  const rials = useRials();
  // The status is the key both here and in inks below, so a new status needs an entry in each of
  // them.
  const look = shareStatuses[status];
  // Missing parts become false or empty and are filtered out before the join. The category is
  // named only beside a description, and a unit numbered 0 is left out. With a description,
  // category "Repairs", building "Cedar" and unit 4, the detail is "Repairs • Cedar • " followed
  // by the unit text.
  const place = [
    transaction?.description && transaction.category?.name,
    isAmongAll && unit?.building?.name,
    unit && unit.unitNumber > 0 && unitText(t, unit.unitNumber),
  ];
  // The declaration takes a list, so a single charge goes in as a list of one, with the same
  // amount that the row shows.
  const declare = () => void openDeclaration([{ id, mablagh, buildingId: unit?.building?.id ?? '' }]);
  // Only a pending charge with a due date shows when it is due. A paid or waiting one shows the
  // day of its transaction, even if it has a due date, and a charge without a transaction shows no
  // date.
  const dateText = () => {
    if (status !== 'pending' || !dueDate) return transaction?.tarikh && dayText(transaction.tarikh);
    const due = dayText(dueDate);
    return t(`سررسید: ${due}`, `Due: ${due}`, `الاستحقاق: ${due}`);
  };
  return (
    <RecordRow
      action={
        (receiptId || (isAmongAll && status === 'pending')) && (
          <>
            {receiptId && <ReceiptButton share={charge} />}
            {isAmongAll && status === 'pending' && (
              <AppButton icon="payments" label={declareText(t)} onPress={declare} size="sm" />
            )}
          </>
        )
      }
      amount={<KeyFigure className={inks[status]} of="record" text={rials(mablagh)} />}
      chip={<StatusChip icon={look.icon} label={t(...look.label)} variant={look.variant} />}
      date={dateText()}
      detail={place.filter(Boolean).join(' • ')}
      icon={<IconTile icon="receipt_long" />}
      id={id}
      name={titleOf(t, charge)}
    />
  );
}

/**
 * Declared below the component that uses it, which works because it is read only while rendering,
 * after the whole module has run.
 */
const inks = { pending: 'text-danger', waiting_confirmation: 'text-warning', paid: 'text-success' } as const;

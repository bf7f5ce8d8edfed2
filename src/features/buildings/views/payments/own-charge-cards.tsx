// What the person owes in one building, at the head of its page, and the way to say that it was paid.
import { useAtomValue } from 'jotai';
import type { OwnCharge } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { Amount, KeyFigure } from '#core/money/index.ts';
import { useOwnWorth, useRials } from '#core/money/rials.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { sumOfCharges } from '../../logic/charges.ts';
import { declareText, ownDebtText, unitText } from '../../logic/texts.ts';
import { ownChargesIn, ownChargesProvider } from '../../store/buildings.ts';
import { openDeclaration } from '../open.tsx';

const withStatus = (charges: readonly OwnCharge[], wanted: OwnCharge['status']) =>
  charges.filter(({ status }) => status === wanted);

/** For who manages the building and lives there, too. */
export function OwnDebtCard({ buildingId }: { buildingId: string }) {
  const t = useTexts();
  // A list that has not arrived counts as no debt here, so this card stays away while loading or
  // after a failure. OwnChargeCard below shows both of those states instead.
  const pending = withStatus(useAtomValue(ownChargesIn(buildingId)) ?? [], 'pending');
  return pending.length > 0 && <DebtCard charges={pending} label={declareText(t)} />;
}

/**
 * The charges are expected to be pending ones: the card adds them all up as debt and declares them
 * all together.
 */
interface DebtCardProps {
  charges: readonly OwnCharge[];
  label: string;
  /**
   * How many payments await the manager. They are only mentioned, and are not part of the sum or
   * of what the button declares.
   */
  waiting?: number;
}

/**
 * One press covers every charge that was passed in, across all units, so that a single receipt can
 * stand for the whole sum shown.
 */
function DebtCard({ charges, label, waiting = 0 }: DebtCardProps) {
  const t = useTexts();
  const rials = useRials();
  const sum = sumOfCharges(charges);
  const ownWorth = useOwnWorth(sum);
  // The distinct unit numbers, with 0 for a charge without a unit. Charges for units 3 and 3 give
  // one number, so unit 3 is named; 3 and 5 give two, so none is. If no charge has a unit, the set
  // holds only 0 and the check for a positive number keeps the chip away.
  const numbers = new Set(charges.map(({ unit }) => unit?.unitNumber ?? 0));
  // Takes the first number of the set, or 0 if there were no charges. It has a meaning only
  // together with a set size of 1.
  const [number = 0] = numbers;
  // Reduces each charge to the three fields that a declaration needs.
  const declare = () =>
    void openDeclaration(
      charges.map(({ id, mablagh, unit }) => ({ id, mablagh, buildingId: unit?.building?.id ?? '' })),
    );
  return (
    <AppCard padding="flex flex-col gap-10 p-16" variant="danger">
      <p className="flex flex-wrap items-center gap-10">
        <Icon className="text-danger" name="account_balance_wallet" size={22} />
        <span className="grow text-body font-bold">{ownDebtText(t)}</span>
        {/* Above a sum for several units none of them is named. */}
        {numbers.size === 1 && number > 0 && <StatusChip label={unitText(t, number)} />}
      </p>
      <div>
        <KeyFigure className="text-danger" text={rials(sum)} />
        {ownWorth && <Amount className="text-body text-text-secondary" text={ownWorth} />}
      </div>
      <Waiting count={waiting} />
      <TourTarget stepKey="building.detail.declarePay">
        <AppButton fullWidth icon="payments" label={label} onPress={declare} />
      </TourTarget>
    </AppCard>
  );
}

/**
 * Used on the red card and on the green one, since payments can await approval whether or not
 * something else is still owed. A count of 0 renders nothing, so callers need no check of their
 * own.
 */
function Waiting({ count }: { count: number }) {
  const t = useTexts();
  if (count === 0) return null;
  return (
    <p className="flex items-center gap-6 text-body text-warning">
      <Icon className="shrink-0" name="schedule" size={15} />
      {t(
        `${count} پرداخت در انتظار تأیید مدیر است`,
        count === 1 ? '1 payment awaiting manager approval' : `${count} payments awaiting manager approval`,
        `${count} دفعة بانتظار موافقة المدير`,
      )}
    </p>
  );
}

/** Nobody is called settled before the server has said so, now or on an earlier day. */
export function OwnChargeCard({ buildingId }: { buildingId: string }) {
  const t = useTexts();
  // The error is read from the provider of all charges, because the list for a single building
  // comes without one.
  const { error } = useAtomValue(ownChargesProvider);
  const charges = useAtomValue(ownChargesIn(buildingId));
  // Only a missing list ends up here. An empty one is an answer and leads to the settled card. As
  // the list is checked before the error, charges already known stay visible after a failed
  // renewal.
  if (!charges) {
    if (!error) return <SkeletonBar height={140} radius={16} />;
    return (
      <AppCard padding="flex flex-wrap items-center justify-between gap-10 p-16">
        <span className="text-body">{paymentsFailedText(t)}</span>
        <AppButton
          icon="refresh"
          label={t(...words.retry)}
          onPress={() => void appStore().set(ownChargesProvider, 'now')}
          size="sm"
          variant="outline"
        />
      </AppCard>
    );
  }
  // The pending charges are kept as a list, because they are summed and declared; of the waiting
  // ones only the number is needed.
  const [pending, waiting] = [withStatus(charges, 'pending'), withStatus(charges, 'waiting_confirmation').length];
  // Anything pending outranks what is waiting. Two pending and one waiting charge give the debt
  // card for two, with a line about the third. None pending and one waiting give the settled card
  // with that same line. Paid charges change neither.
  if (pending.length > 0) {
    return <DebtCard charges={pending} label={t('پرداخت کردم', 'I’ve paid', 'لقد دفعت')} waiting={waiting} />;
  }
  return (
    <AppCard padding="flex flex-col gap-6 p-16" variant="success">
      <p className="flex items-center gap-10 text-body font-bold">
        <Icon className="text-success" name="verified" size={22} />
        {t('تسویه هستید', 'You’re all settled', 'لا مستحقات عليك')}
      </p>
      <p className="text-body text-text-secondary">
        {t(
          'در حال حاضر بدهیِ پرداخت‌نشده‌ای ندارید.',
          'You have no unpaid charges right now.',
          'لا توجد رسوم غير مدفوعة عليك حاليًا.',
        )}
      </p>
      <Waiting count={waiting} />
    </AppCard>
  );
}

/**
 * Exported so that the page of all payments reports the failure in the same words as the card of a
 * single building.
 */
export const paymentsFailedText = (t: ReturnType<typeof useTexts>) =>
  t('خطا در دریافت پرداخت‌ها.', 'Failed to load payments.', 'فشل تحميل المدفوعات.');

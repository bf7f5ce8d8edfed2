// What somebody sees of a building who owns or rents a unit there and does not manage it.
import { useAtomValue } from 'jotai';
import { goBack } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { byUrgency } from '../../logic/charges.ts';
import { ownChargesIn, ownChargesProvider, transactionsOf } from '../../store/buildings.ts';
import { leaveBuilding } from '../../store/changes.ts';
import { transactionsFailedText } from '../finance/texts.ts';
import { TransactionRow } from '../finance/transaction-row.tsx';
import { ChargeRow } from '../payments/charge-row.tsx';
import { OwnChargeCard, paymentsFailedText } from '../payments/own-charge-cards.tsx';
import { Section } from '../section.tsx';

/**
 * Everything stands in one column, without tabs: what the person owes, their own charges, the
 * expenses of the whole building, and leaving at the end.
 */
export function MemberView({ buildingId }: { buildingId: string }) {
  const t = useTexts();
  const charges = useAtomValue(ownChargesIn(buildingId));
  // ownChargesIn gives the charges alone, so the error is read from the provider of all own
  // charges and the two are joined into one answer for the first section.
  const { error } = useAtomValue(ownChargesProvider);
  // Charges are sorted only once they are there; undefined is passed on as it is. The useAtomValue
  // inside the second section's props is a hook like those above, so this part must not move
  // behind a condition or an early return.
  return (
    <>
      <TourTarget stepKey="building.detail.myCharge">
        <div>
          <OwnChargeCard buildingId={buildingId} />
        </div>
      </TourTarget>
      <Section
        answer={{ value: charges && byUrgency(charges), error }}
        empty={{
          title: t(
            'هنوز شارژی برای واحد شما ثبت نشده است.',
            'No charge has been recorded for your unit yet.',
            'لم تُسجَّل أي رسوم لوحدتك بعد.',
          ),
        }}
        failed={paymentsFailedText(t)}
        icon="history"
        row={(charge) => <ChargeRow charge={charge} key={charge.id} />}
        title={t('سوابق شارژ من', 'My payment history', 'سجل مدفوعاتي')}
      />
      <Section
        answer={useAtomValue(transactionsOf(buildingId))}
        empty={{ title: t('هنوز هزینه‌ای ثبت نشده است.', 'No expense recorded yet.', 'لم تُسجَّل أي مصاريف بعد.') }}
        failed={transactionsFailedText(t)}
        icon="receipt_long"
        row={(transaction) => <TransactionRow key={transaction.id} transaction={transaction} />}
        title={t('هزینه‌های ساختمان', 'Building expenses', 'مصاريف المبنى')}
      />
      <TourTarget stepKey="building.detail.leave">
        <AppButton
          color={readableColorOf('danger')}
          fullWidth
          icon="logout"
          label={leaveText()}
          onPress={() => void askToLeave(buildingId)}
          variant="outline"
        />
      </TourTarget>
    </>
  );
}

/**
 * A function and not a constant, so the words are picked at each call; a constant would keep the
 * language in use when the module was loaded.
 */
const leaveText = () => tr('خروج از ساختمان', 'Leave building', 'الخروج من المبنى');

/**
 * Runs after a tap and not while rendering, so it takes its words from tr: the useTexts hook works
 * only inside a component.
 */
async function askToLeave(buildingId: string) {
  const isSure = await showConfirmSheet({
    title: leaveText(),
    message: tr(
      'از این ساختمان خارج می‌شی و دیگه شارژها رو نمی‌بینی.',
      'You will leave this building and stop seeing its charges.',
      'ستخرج من هذا المبنى ولن ترى رسومه بعد الآن.',
    ),
    confirmLabel: leaveText(),
    icon: 'logout',
    destructive: true,
  });
  if (!isSure) return;
  try {
    // Awaited, so the page is left and success is told only after the server agreed. A failure
    // skips both and leaves the person on the building's page.
    await leaveBuilding(buildingId);
    // Staying would make no sense: once the building is out of the list, BuildingScreen has only
    // its not-found page for this id.
    goBack('/app/buildings');
    showToast({
      kind: 'success',
      icon: 'check',
      title: tr('از ساختمان خارج شدید.', 'You left the building.', 'خرجت من المبنى.'),
    });
  } catch (error) {
    showErrorToast(error);
  }
}

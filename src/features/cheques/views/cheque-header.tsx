// The head of a cheque's page, in the colour of how it stands, with what can be done about it.
import { useAtomValue } from 'jotai';
import { AskAssistantButton } from '#core/live/ask-assistant-button.tsx';
import { isChequeSettled } from '#core/model/cheques.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { BankLogo, detectBank } from '#features/accounts/index.ts';
import { showChequeActions } from './cheque-actions.ts';
import { openCashing, openChequeForm } from './open-cheque.tsx';
import { chequeTone, clearedText, sideText, statusText } from './texts.ts';

/**
 * Draws the top of one cheque's page and, where editing is allowed, the buttons that act on it.
 * The accent colour and the status line are both worked out from the cheque and the same `today`,
 * so a change of day moves them together. The buttons change nothing themselves: each hands the
 * cheque on to a form, to the cashing step or to the status menu.
 */
interface ChequeHeaderProps {
  cheque: Chek;
  /**
   * Decided by the caller, as no permission is looked up here. When false the whole row of buttons
   * goes, the status menu included, while the assistant button in the header stays.
   */
  mayEdit: boolean;
}

/**
 * Formats the amount once and uses that text both as the large figure and in the assistant's
 * label, so the two can't differ.
 */
export function ChequeHeader({ cheque, mayEdit }: ChequeHeaderProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const colors = useColors();
  const today = useAtomValue(todayProvider);
  const { bank, mablagh, currencyId, tarikhSarRasid } = cheque;
  // `||` rather than `??`, so an empty currency id falls back to the rial just as a missing one
  // does.
  const amount = money.own(mablagh, currencyId || rialCurrencyId);
  return (
    <HeroHeader
      actions={
        <AskAssistantButton
          entityId={cheque.id}
          label={t(`چک ${amount}`, `the cheque of ${amount}`, `شيك ${amount}`)}
          scope="chek"
        />
      }
      accent={colors[chequeTone(cheque, today)]}
      fallbackRoute="/app/chek"
      title={t('جزئیات چک', 'Cheque details', 'تفاصيل الشيك')}
    >
      <TourTarget stepKey="chek.detail.header">
        <div className="flex flex-col items-center gap-6 pt-6 pb-16 text-center text-label font-bold">
          <BankLogo bank={detectBank(bank)} size={34} />
          <p className="opacity-85">{sideText(t, cheque)}</p>
          <KeyFigure isCentered text={amount} />
          <p className="opacity-85">
            {statusText(t, cheque, today)} • {formatJalaliDateLong(tarikhSarRasid, language)}
          </p>
        </div>
      </TourTarget>
      {mayEdit && <Actions cheque={cheque} />}
    </HeroHeader>
  );
}

/**
 * The layout turns on whether the cheque is settled. While it is open, the cashing button takes
 * the spare width and editing shrinks to an icon. Once it is settled the cashing button is gone,
 * so the edit button grows into its place and shows its label.
 */
function Actions({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  // Spread into each of the three buttons so that they look alike on the coloured header. `as
  // const` keeps `variant` the literal 'tertiary'; without it the type would widen to string.
  const look = { color: useColors().onHero, variant: 'tertiary' } as const;
  const isSettled = isChequeSettled(cheque);
  return (
    <div className="flex flex-wrap gap-8">
      {!isSettled && (
        <div className="grow">
          <TourTarget stepKey="chek.detail.pay">
            <AppButton
              {...look}
              fullWidth
              icon="task_alt"
              label={clearedText(t)}
              onPress={() => void openCashing(cheque)}
            />
          </TourTarget>
        </div>
      )}
      <div className={`flex ${isSettled ? 'grow' : ''}`}>
        <AppButton
          {...look}
          fullWidth={isSettled}
          icon="edit"
          iconOnly={!isSettled}
          label={t('ویرایش چک', 'Edit cheque', 'تعديل الشيك')}
          onPress={() => void openChequeForm(cheque)}
        />
      </div>
      {/* A settled cheque may have been so by a slip: its menu brings it back. */}
      <TourTarget stepKey="chek.detail.menu">
        <AppButton
          {...look}
          icon="more_vert"
          iconOnly
          label={t('تغییر وضعیت چک', 'Change cheque status', 'تغيير حالة الشيك')}
          onPress={() => void showChequeActions(cheque)}
        />
      </TourTarget>
    </div>
  );
}

// The head of a debt's page, in the colour of its direction, with what can be done about it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { isDebtOwed } from '#core/model/debts.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { words } from '#core/model/words.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { debtorNameProvider, debtProgressProvider } from '../store/debts.ts';
import { DebtStatus } from './debt-status.tsx';
import { openDebtForm, openDebtPayment } from './open-debt.tsx';
import { debtsTitle, directionText, dueText, payText } from './texts.ts';

/**
 * Writes the total, the paid and the remaining amount of a debt in the debt's own currency, under
 * a colour chosen by its direction. The remaining amount also governs the payment button: Actions
 * gets mayPay only when the caller allows it and something is left, so a debt with 0 remaining
 * shows no such button. The permission to edit does not depend on that and is looked up in Actions
 * itself.
 */
export function DebtHeader({ debt, mayPay }: { debt: Talab; mayPay: boolean }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const colors = useColors();
  // This provider and the one for the name each hold a function from a debt to its result, so the
  // hook subscribes to the function and the call after it asks about this debt.
  const { paid, remaining } = useAtomValue(debtProgressProvider)(debt);
  const name = useAtomValue(debtorNameProvider)(debt);
  // An empty currencyId falls back to rials just as a missing one does, because of || in place of
  // ??.
  const text = (amount: number | string) => money.own(amount, debt.currencyId || rialCurrencyId);
  return (
    <HeroHeader
      accent={isDebtOwed(debt) ? colors.danger : colors.success}
      fallbackRoute="/app/talab"
      title={name || debtsTitle(t)}
    >
      <p className="pt-6 text-label font-bold opacity-85">{directionText(t, debt)}</p>
      <KeyFigure text={text(remaining)} />
      <dl className="flex flex-wrap gap-12 pt-12">
        <Figure label={t('مبلغ کل', 'Total amount', 'المبلغ الكلي')} text={text(debt.mablagh)} />
        <Figure label={t('پرداخت‌شده', 'Paid', 'المدفوع')} text={text(paid)} />
      </dl>
      <p className="flex flex-wrap items-center justify-between gap-8 pt-12 text-label">
        {dueText(t, language, debt)}
        <DebtStatus debt={debt} />
      </p>
      <Actions debt={debt} mayPay={mayPay && remaining > 0} />
    </HeroHeader>
  );
}

/**
 * The pair needs a dl around it. Two figures at two fifths of the width fit side by side with room
 * for the gap, and grow shares out the rest.
 */
const Figure = ({ label, text }: { label: string; text: string }) => (
  <div className="grow basis-2/5">
    <dt className="text-label-medium opacity-80">{label}</dt>
    <dd className="text-body-large font-extrabold">
      <Amount text={text} wraps />
    </dd>
  </div>
);

/**
 * Each button has its own condition. mayPay arrives already joined with the check that something
 * is left, so no payment permission is asked for here.
 */
function Actions({ debt, mayPay }: { debt: Talab; mayPay: boolean }) {
  const t = useTexts();
  const mayEdit = useAtomValue(permissionSetProvider).allows('talab_update');
  // Shared by both buttons so that they look alike on the coloured head. Without as const the
  // variant would widen to string and lose its literal type.
  const look = { color: useColors().onHero, fullWidth: true, variant: 'tertiary' } as const;
  return (
    <div className="flex flex-wrap gap-8 pt-16">
      {mayPay && (
        <div className="grow basis-2/5">
          <AppButton
            {...look}
            icon="check_circle_outline"
            label={payText(t, debt)}
            onPress={() => void openDebtPayment(debt)}
          />
        </div>
      )}
      {mayEdit && (
        <div className="grow basis-2/5">
          <AppButton {...look} icon="edit" label={t(...words.edit)} onPress={() => void openDebtForm(debt)} />
        </div>
      )}
    </div>
  );
}

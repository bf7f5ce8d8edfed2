// The head of a plan's page: what is left of it, how far it is, and what can be done about it.

import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AskAssistantButton } from '#core/live/ask-assistant-button.tsx';
import { overdueText } from '#core/model/due.ts';
import type { AghsatStatus } from '#core/model/enums/installments.ts';
import { formatPercent, localizedDigits } from '#core/model/format.ts';
import { planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { withAlpha } from '#core/ui/theme/color.ts';
import { contactName, contactsByIdProvider } from '#features/contacts/index.ts';
import type { PlanView } from '../../logic/plan-view.ts';
import { currencyOf, nextDueText, paymentCountText, payText, settledText, untitledText } from '../../logic/texts.ts';
import { editPlanInForm, openPaymentSheet } from '../open.tsx';

/**
 * The Record type demands a text for every status, so a new member of AghsatStatus fails type
 * checking until it gets one here. The values are functions because the language is known only at
 * render time.
 */
const statusText: Readonly<Record<AghsatStatus, (t: Texts) => string>> = {
  paid: settledText,
  overdue: overdueText,
  current: (t) => t('جاری', 'Current', 'جارٍ'),
};

/**
 * The direction is tested before the kind. A plan whose money comes in is called a receivable even
 * if aghsatBanki is set, and only the others are split into loan and purchase.
 */
function kindText(t: Texts, { plan, isReceived }: PlanView) {
  if (isReceived) return t('طلب قسطی', 'Installment receivable', 'مستحقات بالتقسيط');
  return plan.aghsatBanki
    ? t('وام بانکی', 'Bank loan', 'قرض بنكي')
    : t('خرید قسطی', 'Installment purchase', 'شراء بالتقسيط');
}

/**
 * The background is a 16% tint of the current text colour, so the pill follows whatever colour the
 * header gives its text.
 */
const Pill = ({ children }: { children: ReactNode }) => (
  <span className="rounded-full bg-current/16 px-10 py-3 text-label-small font-bold">
    <span>{children}</span>
  </span>
);

/**
 * Long names are cut after two lines, which keeps the header from growing without limit.
 */
const Line = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex items-center gap-6 pt-6 text-label">
    <Icon name={icon} size={15} />
    <span className="line-clamp-2">{children}</span>
  </p>
);

/**
 * Puts together the remaining amount, the ring and the buttons. The remainder is clamped at zero,
 * so an overpaid plan doesn't show a negative debt. The contact line and the due line appear only
 * when there is a person or a dated next installment. A paid plan hands mayPay on as false,
 * whatever the user's permission.
 */
export function PlanHeader({ view, mayPay }: { view: PlanView; mayPay: boolean }) {
  const { plan, isReceived, status, next } = view;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The contact is read from the shared map at render time, so a renamed contact shows up here
  // without a change to the plan.
  const person = useAtomValue(contactsByIdProvider).get(plan.contractId ?? '');
  return (
    <HeroHeader
      actions={<AskAssistantButton entityId={plan.id} label={plan.title || untitledText(t)} scope="aghsat" />}
      fallbackRoute="/app/aghsat"
      title={plan.title || untitledText(t)}
    >
      <TourTarget stepKey="aghsat.detail.header">
        <div className="flex flex-wrap items-center gap-14 pt-6">
          <div className="min-w-0 grow basis-180">
            <p className="flex flex-wrap gap-8">
              <Pill>{kindText(t, view)}</Pill>
              <Pill>{statusText[status](t)}</Pill>
            </p>
            <p className="pt-14 text-label font-bold opacity-85">
              {isReceived
                ? t('مانده‌ی طلب', 'Still owed to you', 'المتبقي لك')
                : t('مانده تا تسویه', 'Remaining to settle', 'المتبقي للتسوية')}
            </p>
            <KeyFigure text={money.own(Math.max(planRemaining(plan), 0), currencyOf(plan))} />
            {person && <Line icon="person">{contactName(person)}</Line>}
            {next?.dueDate && (
              <Line icon="event">{`${nextDueText(t)}: ${formatJalaliDateLong(next.dueDate, language)}`}</Line>
            )}
          </div>
          <Progress view={view} />
        </div>
      </TourTarget>
      <Actions mayPay={mayPay && status !== 'paid'} view={view} />
    </HeroHeader>
  );
}

/**
 * Shows the same progress twice, as an arc and as a percentage. The value runs on a scale of 100
 * while the ring takes a fraction: 45 is drawn as 0.45 and written as a percentage from the
 * undivided number.
 */
function Progress({ view: { plan, progress, schedule, payments } }: { view: PlanView }) {
  const t = useTexts();
  const language = useLanguage();
  const { gold, onHero } = useColors();
  // Three outcomes. A plan with aghsatBanki shows paid installments against the length of the
  // schedule, so 3 of 12 reads "3/12". Another plan shows how many payments it has. With none, the
  // expression is false and the line under the percentage disappears. The bdi element below
  // isolates the text, so the order of "3/12" isn't disturbed by right-to-left surroundings.
  const count = plan.aghsatBanki
    ? `${plan.tedadAghsatPardakhtShode}/${schedule.length}`
    : payments.length > 0 && paymentCountText(t, payments.length);
  return (
    <ProgressRing color={gold} progress={progress / 100} size={96} strokeWidth={9} trackColor={withAlpha(onHero, 0.18)}>
      <p className="text-center">
        <span className="block text-title-medium font-black">{formatPercent(progress, language)}</span>
        {count && <bdi className="text-label-small font-bold">{localizedDigits(count, language)}</bdi>}
      </p>
    </ProgressRing>
  );
}

/**
 * The mayPay received here is already false for a paid plan, so it means "show the pay button" and
 * not just the permission. Editing has its own permission and stays possible after the plan is
 * paid. When both buttons show, editing shrinks to an icon; alone, it takes the full width with
 * its label.
 */
function Actions({ view: { plan }, mayPay }: { view: PlanView; mayPay: boolean }) {
  const t = useTexts();
  const mayEdit = useAtomValue(permissionSetProvider).allows('aghsat_update');
  // Both buttons share this look so that they stay readable on the coloured header. It is spread
  // first, so a prop written after it would win.
  const look = { color: useColors().onHero, variant: 'tertiary' } as const;
  return (
    <div className="capped-growth flex gap-8 pt-16">
      {mayPay && (
        <TourTarget stepKey="aghsat.detail.pay">
          <AppButton
            {...look}
            fullWidth
            icon="add_card"
            label={payText(t, plan)}
            onPress={() => void openPaymentSheet(plan)}
          />
        </TourTarget>
      )}
      {mayEdit && (
        <TourTarget stepKey="aghsat.detail.menu">
          <AppButton
            {...look}
            fullWidth={!mayPay}
            icon="edit"
            iconOnly={mayPay}
            label={t(...words.edit)}
            onPress={() => void editPlanInForm(plan)}
          />
        </TourTarget>
      )}
    </div>
  );
}

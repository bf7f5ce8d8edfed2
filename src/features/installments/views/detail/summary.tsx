// The first tab of a plan: what is due next, what was paid last, and what the loan costs.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent } from '#core/model/format.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { planTotal } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { ReceiptsSection } from '#features/files/index.ts';
import type { PlanView } from '../../logic/plan-view.ts';
import { currencyOf, daysText, monthlyText } from '../../logic/texts.ts';
import { AmountLines } from '../amount-lines.tsx';
import { openPaymentSheet } from '../open.tsx';
import { CounterpartyMessages } from './counterparty-messages.tsx';
import { PlanQuestion } from './plan-question.tsx';
import type { PlanTabProps } from './plan-screen.tsx';
import { showTermsSheet } from './terms-sheet.tsx';

/**
 * Stacks the cards of the first tab, all fed by the same view. A settled plan shows the banner in
 * place of the next due card, and messages to the counterparty come in only for plans whose money
 * is received. The monthly and the interest card decide for themselves whether they have figures
 * to show and return null otherwise. Paying follows the mayPay handed down from the page, while
 * changing the monthly terms asks for a permission of its own.
 */
export function Summary({ view, mayPay }: PlanTabProps) {
  return (
    <div className="flex flex-col gap-12">
      {view.status === 'paid' ? (
        <SettledBanner />
      ) : (
        <TourTarget stepKey="aghsat.detail.nextDue">
          <NextDueCard mayPay={mayPay} view={view} />
        </TourTarget>
      )}
      <MonthlyCard view={view} />
      <PlanQuestion mayPay={mayPay} view={view} />
      <TourTarget stepKey="aghsat.detail.payments">
        <LastPaymentCard view={view} />
      </TourTarget>
      <InterestCard view={view} />
      <DocumentsCard planId={view.plan.id} />
      {view.isReceived && <CounterpartyMessages view={view} />}
    </div>
  );
}

/**
 * Shared with the schedule. It checks nothing itself, so whoever draws it must first see that the
 * status is paid.
 */
export function SettledBanner() {
  const t = useTexts();
  return (
    <p className="flex items-center gap-10 rounded-12 border border-success/40 bg-success-soft px-14 py-12 text-body font-bold text-success">
      <Icon name="verified" size={20} />
      {t('همه‌ی اقساط تسویه شده است', 'All installments have been settled', 'تمت تسوية جميع الأقساط')}
    </p>
  );
}

/**
 * The whole card is the pay button. Without mayPay it gets no press handler and merely informs.
 */
function NextDueCard({ view: { plan, next, isReceived }, mayPay }: PlanTabProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Null stands for both no next installment and one without a date; the label with the days is
  // left out then.
  const days = next?.daysToDue ?? null;
  // Null has to be tested first: in JavaScript null > 7 and null < 0 are both false, so a plan
  // without a date would end up as a warning. With 8 days left the card is primary, from 7 down to
  // 0 a warning, and at -1 danger.
  const meaning = days === null || days > 7 ? 'primary' : days < 0 ? 'danger' : 'warning';
  const color = readableColorOf(meaning);
  const title = isReceived
    ? t('دریافت بعدی', 'Next receipt', 'الاستلام التالي')
    : t('قسط بعدی', 'Next installment', 'القسط التالي');
  // If nothing is next, the amount reads as zero and the date line drops out. The figure is what
  // is left of the installment, so a part that is already paid is not asked for again.
  return (
    <AppCard label={title} onPress={mayPay ? () => void openPaymentSheet(plan) : undefined} padding="p-14">
      <div className="capped-growth flex flex-wrap items-center gap-12">
        <IconTile icon="event" tone={meaning} />
        <div className="min-w-0 grow basis-100">
          <p className="text-caption font-bold text-text-secondary">{title}</p>
          <KeyFigure of="record" text={money.own(next?.left ?? 0, currencyOf(plan))} />
          {next?.dueDate && (
            <p className="text-caption text-text-muted">{formatJalaliDateLong(next.dueDate, language)}</p>
          )}
        </div>
        {days !== null && (
          <span
            className="shrink-0 rounded-full px-10 py-4 text-label-medium font-bold"
            style={{ background: tintOf(colorOf(meaning), 14), color }}
          >
            {daysText(t, days)}
          </span>
        )}
      </div>
    </AppCard>
  );
}

/** What a purchase takes every month. The form of the plan does not know it, so that it is put right here. */
function MonthlyCard({ view: { plan, status } }: { view: PlanView }) {
  const t = useTexts();
  const money = useMoney();
  // This is a different right from paying: someone may record payments and still see this card
  // without the pencil, or the other way round.
  const mayEdit = useAtomValue(permissionSetProvider).allows('aghsat_update');
  const share = monthlyShare(plan);
  // Written as not greater than zero, so that NaN hides the card just as zero does. The return
  // stands below the hooks, which must run whether or not the card shows.
  if (!(share > 0) || status === 'paid') return null;
  const edit = () => void showTermsSheet(plan);
  return (
    <AppCard label={monthlyText(t)} onPress={mayEdit ? edit : undefined} padding="p-14">
      <div className="capped-growth flex flex-wrap items-center gap-12">
        <IconTile icon="calendar_month" />
        <p className="min-w-0 grow basis-90 text-body font-bold">{monthlyText(t)}</p>
        <Amount className="text-body font-bold" text={money.own(share, currencyOf(plan))} />
        {mayEdit && <Icon className="text-icon-muted" name="edit" size={18} />}
      </div>
    </AppCard>
  );
}

/**
 * Without a last payment the same card stays in place with a muted hourglass and a sentence, so
 * the tab keeps its shape. The explicit colour is given for that case alone; otherwise the success
 * tone applies.
 */
function LastPaymentCard({ view: { plan, lastPaid: last, isReceived } }: { view: PlanView }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  return (
    <AppCard padding="p-14">
      <div className="capped-growth flex flex-wrap items-center gap-12">
        <IconTile
          color={last ? undefined : colorOf('iconMuted')}
          icon={last ? 'check' : 'hourglass_empty'}
          tone="success"
        />
        {last ? (
          <>
            <div className="min-w-0 grow basis-90">
              <p className="text-body font-bold">
                {isReceived
                  ? t('آخرین دریافت', 'Last receipt', 'آخر استلام')
                  : t('آخرین پرداخت', 'Last payment', 'آخر دفعة')}
              </p>
              {last.tarikhPardakht && (
                <p className="text-caption text-text-muted">{formatJalaliDateLong(last.tarikhPardakht, language)}</p>
              )}
            </div>
            <Amount className="text-body font-bold" text={money.own(last.mablagh, currencyOf(plan))} />
          </>
        ) : (
          <p className="min-w-0 flex-1 text-body text-text-secondary">
            {t('هنوز پرداختی ثبت نشده', 'No payment recorded yet', 'لم تُسجَّل أي دفعة بعد')}
          </p>
        )}
      </div>
    </AppCard>
  );
}

/**
 * These files hang on the plan itself. Receipts of a single payment are kept under another subject
 * and are opened from the schedule.
 */
function DocumentsCard({ planId }: { planId: string }) {
  const t = useTexts();
  return (
    <TitledCard icon="attach_file" title={t('مدارک و رسیدها', 'Documents & receipts', 'المستندات والإيصالات')}>
      <ReceiptsSection objectId={planId} subject="aghsat" />
    </TitledCard>
  );
}

/** Of loans whose principal is known. */
function InterestCard({ view: { plan } }: { view: PlanView }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // A plan without bank details has no principal to read, and the check below then hides the card.
  const principal = readAmount(plan.aghsatBanki?.mablaghVam);
  const total = planTotal(plan);
  // Both figures must be above zero. This also guards the division further down, where the
  // principal is the divisor.
  if (!(principal > 0 && total > 0)) return null;
  // If the installments add up to less than the principal, the interest is held at zero: a
  // principal of 200 and a total of 190 give 0, not -10.
  const interest = Math.max(total - principal, 0);
  // The yearly rate is taken as recorded in the plan and not derived from the amounts. At zero the
  // corner of the card stays empty.
  const rate = readAmount(plan.aghsatBanki?.soodDarsad);
  const yearly = formatPercent(rate, language, 1);
  // The interest of the whole term against the principal, not a yearly figure. A principal of 200
  // with a total of 250 gives an interest of 50, and 50 / 200 * 100 is 25 percent.
  const share = formatPercent((interest / principal) * 100, language);
  const title = t('سود کل', 'Total interest', 'إجمالي الفائدة');
  const text = (amount: number) => money.own(amount, currencyOf(plan));
  return (
    <TitledCard
      icon="percent"
      title={title}
      trailing={
        rate > 0 && (
          <span className="text-body font-bold">{t(`سالی ${yearly}`, `${yearly} a year`, `${yearly} سنويًا`)}</span>
        )
      }
    >
      <AmountLines
        lines={[
          { label: t('اصل وام', 'Principal', 'أصل القرض'), amount: text(principal) },
          { label: title, amount: text(interest), look: 'text-danger' },
          { label: t('کل بازپرداخت', 'Total repayment', 'إجمالي السداد'), amount: text(total) },
        ]}
      />
      <p className="pt-12 text-caption text-text-secondary">
        {t(`${share} سود روی اصل وام`, `${share} interest on the principal`, `${share} فائدة على أصل القرض`)}
      </p>
    </TitledCard>
  );
}

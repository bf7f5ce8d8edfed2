// The plan for a ready-made goal: what it costs, what each month has to bring, and when it is reached.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { words } from '#core/model/words.ts';
import { Amount, usePlainMoney } from '#core/money/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import type { ApiResult } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { FlowPage } from '#core/ui/pages/guided-flow.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { draftOfProposal, type GoalProposal, type GoalTemplate, isAffordable } from '../../logic/templates.ts';
import { openGoalForm } from '../open.tsx';
import { templateLook } from './template-looks.ts';

interface ProposalPageProps {
  template: GoalTemplate;
  /** Undefined while it is worked out. */
  result: ApiResult<GoalProposal> | undefined;
  /**
   * Has to bring result back to undefined if the waiting page is to show again; this page holds no
   * state of its own for that.
   */
  onRetry: () => void;
  onBack: () => void;
  onClose: () => void;
}

/**
 * Shows one of three pages by the state of result: waiting, failed, or the plan. The first two
 * share the button that leads back to the questions; the plan has creating and editing in its
 * footer instead.
 */
export function ProposalPage({ template, result, onRetry, onBack, onClose }: ProposalPageProps) {
  const t = useTexts();
  const { iconName } = templateLook(template);
  const back = <AppButton fullWidth label={t(...words.previous)} onPress={onBack} variant="ghost" />;
  if (!result) {
    return (
      <FlowPage
        footer={back}
        hero={<HeroIconBadge icon={iconName} />}
        title={t('وارنو داره حساب می‌کنه', 'Varnu is working it out', 'وارنو يحسب الآن')}
      >
        <div className="grid place-items-center">
          <BusySpinner />
        </div>
      </FlowPage>
    );
  }
  if (!result.ok) {
    // Not every kind of error carries a message, hence the check with `in`. A message of blanks is
    // trimmed to an empty text, which is falsy, so the general sentence is used as the title in
    // that case too.
    const told = 'message' in result.error && result.error.message?.trim();
    const failed = t(
      'الان نشد حساب کنیم؛ دوباره امتحان کن.',
      'Couldn’t work it out right now; try again.',
      'تعذر الحساب الآن؛ حاول مجددًا.',
    );
    const again = <AppButton fullWidth icon="refresh" label={t(...words.retry)} onPress={onRetry} />;
    return (
      <FlowPage
        footer={<ButtonPair first={again} second={back} />}
        hero={<HeroIconBadge icon="cloud_off" />}
        title={told || failed}
      />
    );
  }
  // A component of its own, because hooks may not follow the early returns above. Its state, the
  // id included, begins only when a plan has arrived.
  return <Proposal onClose={onClose} proposal={result.value} template={template} />;
}

interface ProposalProps {
  template: GoalTemplate;
  proposal: GoalProposal;
  onClose: () => void;
}

function Proposal({ template, proposal, onClose }: ProposalProps) {
  const t = useTexts();
  const money = usePlainMoney();
  const { icon, iconName } = templateLook(template);
  // newId is passed and not called, so React runs it once, on the first render. The id then stays
  // the same for as long as this plan is shown: pressing create again after a failed save uses the
  // same id and not a second one, and finish knows which page to open.
  const [id] = useState(newId);
  const { busy, save } = useSaving();
  // Both ways out of this page start from the same draft: create stores it directly, and edit
  // opens the form with it.
  const draft = draftOfProposal(proposal, icon);
  // Closes the flow, then goes to the page of the goal. The id is a parameter because it has two
  // sources: the one made here when the plan is created directly, and the one the form returns
  // when it was edited first.
  const showGoal = (goalId: string) => {
    onClose();
    goToRoute(`/app/hadaf/${goalId}`);
  };
  // Handed to save as the step that follows storing. The name in the toast is that of the draft,
  // which is the name the goal was stored under.
  const finish = () => {
    showGoal(id);
    const { onvan } = draft;
    showToast({
      kind: 'success',
      icon: iconName,
      title: t(`هدفِ «${onvan}» ساخته شد`, `Goal “${onvan}” created`, `تم إنشاء الهدف «${onvan}»`),
    });
  };
  // Hadaf.read makes a whole record from the id alone, and the fields of the draft are laid over
  // it, so the draft wins wherever both have a value. The draft must bring no id of its own: it
  // would replace this one, and finish would then open a page for an id that was not stored.
  const create = () => save(() => collections.hadaf.create({ ...Hadaf.read({ id }), ...draft }), finish);
  // Whoever backs out of the form finds the plan as it was.
  const edit = async () => {
    // The form gets the draft but not the id from above, so only the id that it returns may be
    // used for the page.
    const saved = await openGoalForm({ draft });
    if (saved) showGoal(saved);
  };
  return (
    <FlowPage
      body={proposal.basis ?? undefined}
      footer={
        <ButtonPair
          first={
            <AppButton
              fullWidth
              icon="check"
              label={t('بسازش', 'Create it', 'أنشئه')}
              loading={busy}
              onPress={() => void create()}
            />
          }
          second={
            <AppButton disabled={busy} fullWidth label={t(...words.edit)} onPress={() => void edit()} variant="ghost" />
          }
        />
      }
      hero={<HeroIconBadge icon={iconName} />}
      title={proposal.title || template.title}
    >
      <p className="text-[1.625rem] font-black">
        <Amount text={money.ofRials(proposal.target)} />
      </p>
      <p className="flex justify-center gap-8">
        {proposal.isApprox && <StatusChip label={t('تقریبی', 'approx.', 'تقريبي')} />}
        <Confidence proposal={proposal} />
      </p>
      <Figures proposal={proposal} />
      <OtherWays proposal={proposal} />
      {proposal.honesty.map((text) => (
        <Note icon="info_outline" key={text} text={text} />
      ))}
    </FlowPage>
  );
}

/**
 * Only 'high' and 'low' are told apart; any other value reads as medium.
 */
function Confidence({ proposal: { confidence } }: { proposal: GoalProposal }) {
  const t = useTexts();
  const label =
    confidence === 'high'
      ? t('اطمینانِ بالا', 'High confidence', 'ثقة عالية')
      : confidence === 'low'
        ? t('اطمینانِ کم', 'Low confidence', 'ثقة منخفضة')
        : t('اطمینانِ متوسط', 'Medium confidence', 'ثقة متوسطة');
  return <StatusChip label={label} />;
}

function Figures({ proposal }: { proposal: GoalProposal }) {
  const { capacity, monthly, deadline, range, target, targetToday } = proposal;
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  // Decides two things: whether a monthly amount is shown, and which note stands at the end. The
  // exclamation mark on monthly below rests on it, so isAffordable may be true only for a plan
  // that has a monthly amount.
  const canPay = isAffordable(proposal);
  const left = money.ofRials(capacity);
  // Each entry is a label, a text and, for the date alone, a second line. `as const` keeps them as
  // tuples, so that unpacking them in the list keeps the types apart. The label is also the React
  // key and has to differ between entries. Without a deadline the text is a dash, and without a
  // range the second line is left out.
  const figures = [
    [t('ماهانه', 'Monthly', 'شهريًا'), canPay ? money.ofRials(monthly!) : '-'],
    [
      t('موعدِ پیشنهادی', 'Suggested date', 'الموعد المقترح'),
      deadline ? formatJalaliMonthYear(yearMonthOf(deadline), language) : '-',
      range &&
        t(`بین ${range[0]} و ${range[1]}`, `between ${range[0]} and ${range[1]}`, `بين ${range[0]} و${range[1]}`),
    ],
  ] as const;
  // Today's price is worth a line only if it is known, above zero and not the same as the target:
  // 100 against a target of 120 is shown, 120 against 120 is not.
  return (
    <>
      {targetToday !== null && targetToday > 0 && targetToday !== target && (
        <p>
          {t('به قیمتِ امروز: ', 'At today’s prices: ', 'بأسعار اليوم: ')}
          <Amount text={money.ofRials(targetToday)} />
        </p>
      )}
      <dl className="capped-growth grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-10">
        {figures.map(([label, text, more]) => (
          <ShadowPanel key={label}>
            <dt className="text-caption opacity-80">{label}</dt>
            <dd className="text-body-large font-extrabold">
              <Amount text={text} wraps />
              {more && <span className="block text-caption font-normal opacity-80">{more}</span>}
            </dd>
          </ShadowPanel>
        ))}
      </dl>
      {canPay ? (
        <Note
          icon="savings"
          text={t(
            `ظرفیتِ واقعیِ پس‌اندازت حدودِ ${left} در ماهه؛ این برنامه از همون می‌آد.`,
            `Your real saving capacity is about ${left} a month; this plan comes from that.`,
            `قدرتك الفعلية على الادخار نحو ${left} شهريًا؛ الخطة مبنية عليها.`,
          )}
        />
      ) : (
        <Note
          icon="hourglass_top"
          text={t(
            'فعلاً ظرفیتِ پس‌اندازِ ماهانه‌ای پیدا نکردیم؛ هدف رو بساز و هر وقت شد واریز کن.',
            'We couldn’t find a monthly saving capacity yet; create the goal and deposit whenever you can.',
            'لم نجد بعد قدرة ادخار شهرية؛ أنشئ الهدف وأودع متى استطعت.',
          )}
        />
      )}
    </>
  );
}

/**
 * Keyed by plain text, so a kind without an entry is possible; OtherWays then falls back to
 * 'swap_horiz'.
 */
const wayIcons: Readonly<Record<string, IconName>> = {
  faster: 'bolt',
  slower: 'hourglass_top',
  cheaper: 'savings',
};

function OtherWays({ proposal: { otherWays } }: { proposal: GoalProposal }) {
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  // Comes after the hooks on purpose: React needs the same hooks on every render, whether there
  // are other ways or not.
  if (otherWays.length === 0) return null;
  return (
    <section className="flex flex-col gap-8 text-start">
      <PartHeading>{t('راه‌های دیگه', 'Other ways', 'طرق أخرى')}</PartHeading>
      {otherWays.map(({ kind, text, monthly, deadline }) => {
        // A missing or zero amount passes through as it is, without being formatted. It is falsy,
        // as is a missing deadline, so filter(Boolean) drops it below and the dot appears only
        // between two real parts.
        const amount = monthly && money.ofRials(monthly);
        const detail = [
          amount && t(`${amount} در ماه`, `${amount} a month`, `${amount} شهريًا`),
          deadline && formatJalaliMonthYear(yearMonthOf(deadline), language),
        ];
        // The text is the key, so two ways of one proposal should not have the same wording.
        return (
          <ShadowPanel key={text}>
            <p className="flex items-start gap-10">
              <Icon className="mt-2 shrink-0" name={wayIcons[kind] ?? 'swap_horiz'} size={19} />
              <span>
                {text}
                <span className="block font-extrabold">{detail.filter(Boolean).join(' • ')}</span>
              </span>
            </p>
          </ShadowPanel>
        );
      })}
    </section>
  );
}

const Note = ({ icon, text }: { icon: IconName; text: string }) => (
  <p className="flex items-start gap-8 text-start text-caption opacity-90">
    <Icon className="mt-2 shrink-0" name={icon} size={18} />
    {text}
  </p>
);

// A goal or a budget fell behind: a few ways back, each with what it costs, and the person's own choice.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import { textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { useMoney, useServerText } from '#core/money/index.ts';
import { goBack, pushRoute, usePage } from '#core/navigation/index.ts';
import { notOffered } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import type { RecoveryOption, RecoveryPlan } from '../../logic/recovery.ts';
import { recoveryOf } from '../../store/recovery.ts';
import { budgetLinkOf, findGoal, patchGoal } from '../../store/take-recovery.ts';
import { PlanPage } from '../plan-page.tsx';
import { noPlansText, notNowText } from '../texts.ts';
import { OptionCard } from './option-card.tsx';

/**
 * A function rather than a constant, so the language is looked up at the time of the call. It uses
 * tr instead of the hook because prepareBudget needs the title outside of rendering.
 */
const recoveryTitle = () => tr('برنامه‌ی برگشت', 'Recovery plan', 'خطة العودة');

/**
 * Checks the address before Recovery mounts, so nothing is asked of the server without a subject.
 * A parameter that is present but empty counts as missing.
 */
export function RecoveryScreen() {
  const { query } = usePage();
  return ['goal', 'category', 'budget'].some((subject) => query.get(subject)) ? <Recovery /> : <NotFoundPage />;
}

/**
 * Loads the ways back for the subject in the address, keeps which one is chosen, and carries it
 * out when the main button is pressed.
 */
function Recovery() {
  const t = useTexts();
  const { query } = usePage();
  const goalId = query.get('goal');
  // The parameters are a new object on each render, while useAtom needs a stable atom. recoveryOf
  // therefore has to return the same atom for equal parameters.
  const [snapshot, renew] = useAtom(
    recoveryOf({ goal: goalId, category: query.get('category'), budget: query.get('budget') }),
  );
  // The choice is remembered by title, not by position or object, so it survives a refresh that
  // brings the same options in new objects.
  const [selected, setSelected] = useState<string>();
  const { busy, save } = useSaving();
  const fallback = goalId ? '/app/hadaf' : '/app/budgets';
  // Empty while loading, after a failure without a value and when not offered, which also takes
  // the buttons away.
  const options = snapshot.value && snapshot.value !== notOffered ? snapshot.value.options : [];
  // If a refresh no longer brings the chosen title, this becomes undefined and the main button is
  // disabled again. Titles also serve as keys in the list, so they must differ from one another.
  const option = options.find(({ title }) => title === selected);
  // Carries out the option by the kind of its step: a budget draft is prepared and opened, a goal
  // patch is sent, and an acknowledgement changes nothing on the server.
  const take = async ({ step }: RecoveryOption) => {
    // The follow-up is empty because prepareBudget moves on to the budget page itself; going back
    // here as well would leave that page again.
    if (step.kind === 'budgetDraft')
      return save(
        () => prepareBudget(step.draft),
        () => {},
      );
    // For an acknowledgement the task just yields false, and the follow-up with toast and return
    // is shared. The goal named in the step goes before the one in the address.
    await save(
      async () => step.kind === 'goalPatch' && patchGoal(step.goalId ?? goalId, step.patch),
      () => {
        tellTaken(step.kind);
        // Returns to the goals if a goal was in the address, otherwise to the budgets, when there
        // is no page to go back to.
        goBack(fallback);
      },
    );
  };
  return (
    <PlanPage
      buttons={
        options.length > 0
          ? [
              <AppButton
                disabled={!option}
                fullWidth
                icon="check"
                id="recovery.pick"
                key="pick"
                label={t('همین رو می‌خوام', 'I’ll take this', 'أختار هذا')}
                loading={busy}
                onPress={() => option && void take(option)}
              />,
              <AppButton
                fullWidth
                id="recovery.notNow"
                key="notNow"
                label={notNowText(t)}
                onPress={() => goBack(fallback)}
                variant="light"
              />,
            ]
          : undefined
      }
      fallbackRoute={fallback}
      onRefresh={() => renew('now')}
      title={recoveryTitle()}
    >
      <AnswerView notOfferedText={noPlansText(t)} onRetry={() => void renew('now')} snapshot={snapshot}>
        {(plan) => <Ways onSelected={setSelected} plan={plan} selected={selected} />}
      </AnswerView>
    </PlanPage>
  );
}

/**
 * The two messages differ because only a goal patch has changed something; an acknowledgement
 * merely encourages the habit.
 */
function tellTaken(kind: 'goalPatch' | 'ack') {
  showToast(
    kind === 'goalPatch'
      ? { kind: 'success', icon: 'flag', title: tr('برنامه‌ی هدف به‌روز شد', 'Goal plan updated', 'تم تحديث خطة الهدف') }
      : {
          kind: 'success',
          icon: 'thumb_up',
          title: tr('باشه؛ همین عادت رو امتحان کن', 'Great; give this habit a try', 'حسنًا؛ جرّب هذه العادة'),
        },
  );
}

/** What the budget sets free goes to the goal, if the person wants it; then the budget is opened. */
async function prepareBudget(draft: Doc) {
  // Without a monthly amount in the draft there is nothing to pass on, so no goal is looked up and
  // the question is skipped.
  const monthly = textOrNull(draft.mahaneBarname);
  const goal = monthly ? await findGoal(textOrNull(draft.hadafId)) : undefined;
  if (goal) {
    const { onvan } = goal;
    // Declining concerns the goal alone: the patch is skipped, and the budget still opens below.
    const isWanted = await showConfirmSheet({
      title: recoveryTitle(),
      message: tr(
        `ماهانه‌ی هدفِ «${onvan}» هم طبقِ همین پیشنهاد به‌روز بشه؟`,
        `Also update the monthly amount of “${onvan}” to match?`,
        `هل نحدّث المبلغ الشهري لـ«${onvan}» أيضًا؟`,
      ),
      confirmLabel: tr('آره، به‌روز کن', 'Yes, update', 'نعم، حدّث'),
      cancelLabel: notNowText(tr),
      icon: 'flag',
    });
    // Awaited before the budget opens, so a failed patch stops here and the page does not change.
    // The goal receives the same monthly text that the draft carries.
    if (isWanted) await patchGoal(goal.id, { mahaneBarname: monthly });
  }
  // A draft may yield no link, and then the function ends without leaving the page.
  const link = budgetLinkOf(draft);
  if (link) void pushRoute(link);
}

interface WaysProps {
  plan: RecoveryPlan;
  /** The title of the chosen one. */
  selected: string | undefined;
  onSelected: (title: string) => void;
}

/**
 * Draws the subject, the options and the notes without any state of its own; the choice comes in
 * and goes out by title.
 */
function Ways({ plan, selected, onSelected }: WaysProps) {
  const { subject, options, honesty } = plan;
  const { title, behindRial: behind } = subject;
  // Any subject other than a goal is worded as a budget with a limit.
  const isForGoal = subject.kind === 'goal';
  const t = useTexts();
  const money = useMoney();
  const textOf = useServerText();
  const amount = money.ofRials(behind);
  // The amount is shown only when it is above zero. The sentence that says "three" appears for
  // exactly three options; one, two or four get the wording without a number. With no options the
  // empty state takes their place, and the screen shows no buttons either.
  return (
    <div className="flex flex-col gap-10">
      <div className="flex flex-col items-center gap-8 pb-8 text-center">
        <HeroIconBadge icon={isForGoal ? 'flag' : 'pie_chart'} />
        <h2 className="text-title font-black">{textOf(title)}</h2>
        {behind > 0 && (
          <p className="rounded-20 bg-warning-soft px-12 py-4 text-label-medium font-bold text-warning">
            {isForGoal
              ? t(`حدودِ ${amount} از برنامه عقبی`, `About ${amount} behind plan`, `متأخر عن الخطة بنحو ${amount}`)
              : t(`حدودِ ${amount} بالاتر از سقف`, `About ${amount} over the limit`, `أعلى من الحد بنحو ${amount}`)}
          </p>
        )}
        {options.length > 0 && (
          <p className="text-body text-text-secondary">
            {options.length === 3
              ? t(
                  'سه راه برای برگشتن؛ هر کدوم یه بده‌بستان داره. انتخاب با خودته.',
                  'Three ways back; each has a trade-off. Your call.',
                  'ثلاث طرق للعودة؛ لكل منها مقابل. القرار لك.',
                )
              : t(
                  'راه برگشتن یه بده‌بستان داره. انتخاب با خودته.',
                  'The way back has a trade-off. Your call.',
                  'للعودة مقابل. القرار لك.',
                )}
          </p>
        )}
      </div>
      {options.length === 0 && (
        <EmptyStateView
          icon="check_circle"
          title={t(
            'فعلاً راهِ برگشتی لازم نیست؛ طبقِ برنامه‌ای.',
            'No recovery needed right now; you’re on track.',
            'لا حاجة لخطة عودة الآن؛ أنت على المسار.',
          )}
        />
      )}
      {options.map((option, index) => (
        <OptionCard
          id={`recovery.option.${index}`}
          isSelected={option.title === selected}
          key={option.title}
          onPress={() => onSelected(option.title)}
          option={option}
        />
      ))}
      <NotesBox notes={honesty.map(textOf)} />
    </div>
  );
}

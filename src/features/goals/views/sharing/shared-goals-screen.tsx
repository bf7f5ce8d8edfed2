// The goals of others: invitations to answer, and those that the person saves for as well.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { formatPercent } from '#core/model/format.ts';
import type { Ending, SharedGoal } from '#core/model/goals/sharing.ts';
import { useMoney } from '#core/money/index.ts';
import { notOffered } from '#core/network/index.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyStateView, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { answerInvitation, leaveGoal, membersOfGoal, sharedGoalsProvider } from '../../store/shared-goals.ts';
import { goalIcon } from '../goal-icons.ts';
import { addShareText, savedOfText, sharedGoalsTitle } from '../texts.ts';
import { MembersCard, PrivacyLine } from './members-card.tsx';
import { ShareSheet } from './share-sheet.tsx';

export function SharedGoalsScreen() {
  // Only the setter is taken here, so this component does not follow the list itself; SharedGoals
  // below reads it. PullToRefresh is handed what renew('now') returns, while the retry button
  // drops it with void.
  const renew = useSetAtom(sharedGoalsProvider);
  return (
    <AppPinnedHeaderPage title={sharedGoalsTitle(useTexts())}>
      <PullToRefresh onRefresh={() => renew('now')}>
        <SharedGoals onRetry={() => void renew('now')} />
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * Settles what can be shown in a fixed order: not offered, no value yet, an empty list, then the
 * two sections. Each early return narrows goals, so the filters at the end work on an array with
 * at least one goal.
 */
function SharedGoals({ onRetry }: { onRetry: () => void }) {
  const t = useTexts();
  const { value: goals, error } = useAtomValue(sharedGoalsProvider);
  // notOffered is a marker that stands in the place of a list, so it is compared by identity
  // first. The length check further down has a meaning only once the marker is ruled out.
  if (goals === notOffered) {
    return (
      <EmptyStateView
        icon="hourglass_empty"
        title={t(
          'هدف مشترک هنوز برای حسابت فعال نشده',
          'Shared goals are not available yet',
          'الأهداف المشتركة غير متاحة بعد',
        )}
      />
    );
  }
  // The error matters only while there is no value. With a list at hand the cards stay on the
  // screen and error is not shown; with neither value nor error the skeleton stands in.
  if (!goals) {
    return error ? <NoAnswer error={error} onRetry={onRetry} /> : <LoadingSkeleton padding="none" />;
  }
  if (goals.length === 0) {
    return (
      <EmptyStateView
        icon="group"
        message={t(
          'وقتی کسی تو رو به هدفش دعوت کنه، اینجا می‌بینیش.',
          'When someone invites you to a goal, it shows up here.',
          'عندما يدعوك أحد إلى هدفه، يظهر هنا.',
        )}
        title={t('هنوز هدف مشترکی نداری', 'No shared goals yet', 'لا أهداف مشتركة بعد')}
      />
    );
  }
  // Only 'pending' makes an invitation, and any other status counts as joined, ended goals
  // included. Each goal therefore lands in exactly one of the two lists: three goals with one
  // pending give one card above and two below. As goals is not empty here, at least one section
  // appears.
  const invitations = goals.filter(({ status }) => status === 'pending');
  const joined = goals.filter(({ status }) => status !== 'pending');
  return (
    <div className="flex flex-col gap-14">
      {invitations.length > 0 && (
        <section>
          <SectionHeading title={t('دعوت‌ها', 'Invitations', 'الدعوات')} />
          <div className="flex flex-col gap-14">
            {invitations.map((goal) => (
              <Invitation goal={goal} key={goal.memberId} />
            ))}
          </div>
        </section>
      )}
      {joined.length > 0 && (
        <section>
          <SectionHeading title={t('هدف‌هایی که عضوشی', 'Goals you joined', 'أهداف انضممت إليها')} />
          <div className="flex flex-col gap-14">
            {joined.map((goal) => (
              <JoinedGoal goal={goal} key={goal.memberId} />
            ))}
          </div>
        </section>
      )}
      <PrivacyLine />
    </div>
  );
}

/**
 * The head that invitation cards and joined cards share. Ring and percentage both come from the
 * pct that the goal carries, not from the two amounts, so a target of zero leads to no division
 * here. pct counts to 100 while the ring takes a fraction: 45 is drawn as 0.45, and formatPercent
 * gets the 45 itself.
 */
function Summary({ goal }: { goal: SharedGoal }) {
  const { onvan, icon, ownerName, savedRial, targetRial, pct } = goal;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const progress = savedOfText(t, money.ofRials(savedRial), money.ofRials(targetRial));
  return (
    <div className="capped-growth flex items-center gap-12">
      <ProgressRing progress={pct / 100} size={56} strokeWidth={6}>
        <Icon className="text-primary" name={goalIcon(icon)} size={20} />
      </ProgressRing>
      <div className="flex whole-words flex-col gap-2 text-caption text-text-muted">
        <span className="line-clamp-2 text-body font-bold text-text">{onvan}</span>
        <span>{t(`هدف ${ownerName}`, `${ownerName}’s goal`, `هدف ${ownerName}`)}</span>
        <span>
          {progress} • {formatPercent(pct, language)}
        </span>
      </div>
    </div>
  );
}

function Invitation({ goal }: { goal: SharedGoal }) {
  const t = useTexts();
  // Which of the two answers is under way, or undefined for none. One value serves both buttons:
  // the pressed one shows that it is loading and the other is disabled, so the opposite answer
  // can't be given in the meantime.
  const [busy, setBusy] = useState<'accept' | 'reject'>();
  // A refusal by the store is expected as a result with ok false, not as a thrown error, because
  // the buttons are freed only after the await. On success nothing is changed here: the card moves
  // to the joined goals, or goes, when sharedGoalsProvider brings a list that says so.
  const answer = async (said: 'accept' | 'reject') => {
    setBusy(said);
    const result = await answerInvitation(goal, said);
    setBusy(undefined);
    if (!result.ok) showErrorToast(result.error);
  };
  return (
    <AppCard>
      <div className="flex flex-col gap-12">
        <Summary goal={goal} />
        <p className="text-body text-text-muted">
          {t(
            `${goal.ownerName} تو رو دعوت کرده با هم برای این هدف پس‌انداز کنید.`,
            `${goal.ownerName} invited you to save for this goal together.`,
            `دعاك ${goal.ownerName} للادخار معًا لهذا الهدف.`,
          )}
        </p>
        <ButtonPair
          first={
            <AppButton
              disabled={busy === 'reject'}
              fullWidth
              icon="check"
              label={t('می‌پذیرم', 'Accept', 'أقبل')}
              loading={busy === 'accept'}
              onPress={() => void answer('accept')}
            />
          }
          second={
            <AppButton
              disabled={busy === 'accept'}
              fullWidth
              label={t('نه', 'Decline', 'لا')}
              loading={busy === 'reject'}
              onPress={() => void answer('reject')}
              variant="light"
            />
          }
        />
      </div>
    </AppCard>
  );
}

/**
 * A goal that is no longer an invitation. goal.ended decides the foot of the card: while it is
 * empty the person can add a share or leave, and once it names an ending, Ended takes the place of
 * both buttons.
 */
function JoinedGoal({ goal }: { goal: SharedGoal }) {
  const t = useTexts();
  const money = useMoney();
  // membersOfGoal is called on every render, so it has to give the same atom for the same hadafId;
  // a new atom each time would start from nothing at each render. Only the value is read: while it
  // is missing, for whatever reason, the card simply goes without its members.
  const { value: members } = useAtomValue(membersOfGoal(goal.hadafId));
  // What this person has put in, as opposed to savedRial in the summary, which is shown as the
  // progress of the goal.
  const mine = money.ofRials(goal.myContributionRial);
  return (
    <AppCard>
      <div className="flex flex-col gap-12">
        <Summary goal={goal} />
        <p className="flex items-center gap-8 rounded-12 bg-primary/7 px-12 py-10 font-bold">
          <Icon className="text-primary" name="account_balance_wallet" size={18} />
          {t(`سهم من: ${mine}`, `My share: ${mine}`, `حصتي: ${mine}`)}
        </p>
        {members && <MembersCard members={members} />}
        {goal.ended ? (
          <Ended goal={goal} how={goal.ended} />
        ) : (
          <ButtonPair
            first={
              <AppButton
                fullWidth
                icon="savings"
                label={addShareText(t)}
                onPress={() => void showAppSheet<void>(() => <ShareSheet goal={goal} />)}
              />
            }
            second={
              <AppButton
                fullWidth
                label={t('ترک', 'Leave', 'مغادرة')}
                onPress={() => void askToLeave(goal)}
                variant="light"
              />
            }
          />
        )}
      </div>
    </AppCard>
  );
}

/** What was given stays written down until the person has settled it with the owner. */
function Ended({ goal, how }: { goal: SharedGoal; how: Ending }) {
  const t = useTexts();
  const { ownerName } = goal;
  // One sentence for each Ending, picked below with how as the key. An ending added to the type
  // needs its sentence here too.
  const what = {
    deleted: t(`${ownerName} این هدف را حذف کرد.`, `${ownerName} deleted this goal.`, `حذف ${ownerName} هذا الهدف.`),
    cancelled: t(
      `${ownerName} این هدف را لغو کرد.`,
      `${ownerName} cancelled this goal.`,
      `ألغى ${ownerName} هذا الهدف.`,
    ),
    reached: t('به این هدف رسیدید.', 'This goal is reached.', 'تحقق هذا الهدف.'),
  };
  // The hint to settle appears only when the goal ended without being reached and the person has
  // put something in. A cancelled goal with a share of 5,000,000 rials gets both sentences; with a
  // share of 0 it gets the first alone, and trim() removes the space left after it.
  const share =
    how !== 'reached' && goal.myContributionRial > 0
      ? t('سهمت پیش اوست؛ با خودش حساب کن.', 'They have your share; settle it with them.', 'حصتك لديه؛ سوِّها معه.')
      : '';
  return (
    <>
      <p className="text-body text-text-muted">{`${what[how]} ${share}`.trim()}</p>
      <AppButton
        fullWidth
        label={t('از فهرستم بردار', 'Take off my list', 'أزِله من قائمتي')}
        onPress={() => void takeOffList(goal)}
        variant="light"
      />
    </>
  );
}

/**
 * Uses the same leaveGoal as askToLeave but asks nothing first, since it is offered only on goals
 * that have already ended. A failure gives a toast and the card stays as it is.
 */
async function takeOffList(goal: SharedGoal) {
  const answer = await leaveGoal(goal);
  if (!answer.ok) showErrorToast(answer.error);
}

/**
 * Runs from a press and not while rendering, so it takes its texts from tr: the useTexts hook may
 * be called only by a component or another hook. The title and the confirming button share one
 * text, so they can't drift apart.
 */
async function askToLeave(goal: SharedGoal) {
  const leave = tr('ترک هدف', 'Leave goal', 'مغادرة الهدف');
  const confirmed = await showConfirmSheet({
    title: leave,
    message: tr(
      'از این هدف خارج می‌شی؛ واریزهای قبلیت در هدف می‌مونه.',
      'You will leave; your past deposits stay in the goal.',
      'ستغادر؛ تبقى إيداعاتك السابقة.',
    ),
    confirmLabel: leave,
    icon: 'logout',
    destructive: true,
  });
  // Anything but a yes from the sheet ends here, before leaveGoal is called, so backing out
  // changes nothing.
  if (!confirmed) return;
  const answer = await leaveGoal(goal);
  if (!answer.ok) showErrorToast(answer.error);
}

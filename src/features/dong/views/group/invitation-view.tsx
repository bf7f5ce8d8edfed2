// What somebody sees of a group who was invited and has not answered yet.
import { useState } from 'react';
import type { Dong, DongMember } from '#core/model/records/dong.ts';
import { goBack } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { answerInvitation } from '../../store/changes.ts';
import { dongText, joinedText, nameOf } from '../texts.ts';

/**
 * Applied after the filter, so the person and those who declined take up none of the places: of 15
 * others, the first 12 are drawn.
 */
const mostShown = 12;

/**
 * Both buttons lead to the one function answer, and the busy state ties them together. Declining
 * leaves the page, while accepting stays on it and lets GroupScreen choose another view once the
 * member's status has changed.
 */
export function InvitationView({
  group,
  members,
  own,
}: {
  group: Dong;
  /**
   * May be empty, as it is while the caller has no members yet; the card with the members is then
   * left out.
   */
  members: readonly DongMember[];
  /**
   * Serves twice: its id keeps the person out of the list of others, and the record itself is what
   * answerInvitation gets.
   */
  own: DongMember;
}) {
  const t = useTexts();
  // Remembers which answer is under way, not merely that one is: the pressed button shows the
  // loading state and the other is disabled. With 'accept' the first loads and the second cannot
  // be pressed; undefined frees both.
  const [busy, setBusy] = useState<'accept' | 'reject'>();
  // The double bar also replaces an empty title, which a check for null alone would let through.
  const title = group.title || dongText(t);
  // Others who are still pending stay in the list; only those who declined are dropped. Of five
  // members, one being the person and one having declined, three remain.
  const others = members.filter(({ id, status }) => id !== own.id && status !== 'rejected');

  const answer = async (said: 'accept' | 'reject') => {
    setBusy(said);
    try {
      // Everything that tells of success stands after this await, so a failed request jumps
      // straight to the catch and neither navigates nor celebrates.
      await answerInvitation(own, said);
      // Only declining navigates, with the list of groups as the fallback route, since nothing on
      // this page is left to do.
      if (said === 'reject') {
        goBack('/app/dong');
        showToast({ kind: 'info', icon: 'close', title: t('دعوت رد شد', 'Invitation declined', 'رُفضت الدعوة') });
      } else {
        tick('medium');
        void burstConfetti();
        showToast({ kind: 'success', icon: 'celebration', title: joinedText(t) });
      }
    } catch (error) {
      // The error ends here and is not thrown on, which is why the buttons can call answer without
      // a catch of their own. The person stays on the page and can try again.
      showErrorToast(error);
    }
    // Reached after success and after failure alike, because neither branch returns early. Without
    // it a failed answer would leave one button loading and the other disabled.
    setBusy(undefined);
  };
  return (
    <div className="flex min-h-full flex-col px-16 pb-safe-24">
      <PageTopBar fallbackRoute="/app/dong" showBack />
      <div className="flex grow flex-col items-center justify-center gap-16 text-center">
        <span className="grid size-72 place-items-center rounded-full bg-primary/12 text-primary">
          <Icon name="group_add" size={34} />
        </span>
        <h1 className="text-title">{t('دعوت به گروه دنگ', 'Dong group invitation', 'دعوة إلى مجموعة دونغ')}</h1>
        <p className="text-body text-text-muted">
          {t(
            `شما به گروه «${title}» دعوت شده‌اید. می‌خواهید عضو شوید؟`,
            `You have been invited to “${title}”. Do you want to join?`,
            `تمت دعوتك إلى مجموعة «${title}». هل تريد الانضمام؟`,
          )}
        </p>
        {others.length > 0 && (
          <div className="w-full text-start">
            <TitledCard
              icon="groups"
              title={t('اعضای فعلی این گروه:', 'Current members of this group:', 'الأعضاء الحاليون في هذه المجموعة:')}
            >
              <ul className="flex flex-wrap gap-8">
                {others.slice(0, mostShown).map((member) => (
                  <li
                    className="flex items-center gap-6 rounded-full bg-surface-muted py-4 ps-4 pe-12 text-label"
                    key={member.id}
                  >
                    <PersonAvatar name={member.displayName} radius={12} />
                    {nameOf(t, member)}
                  </li>
                ))}
              </ul>
            </TitledCard>
          </div>
        )}
      </div>
      <div className="flex flex-col gap-8 pt-24">
        <AppButton
          disabled={busy === 'reject'}
          fullWidth
          icon="check"
          label={t('پذیرش و عضویت', 'Accept & join', 'قبول وانضمام')}
          loading={busy === 'accept'}
          onPress={() => void answer('accept')}
        />
        <AppButton
          disabled={busy === 'accept'}
          fullWidth
          icon="close"
          label={t('رد دعوت', 'Decline', 'رفض الدعوة')}
          loading={busy === 'reject'}
          onPress={() => void answer('reject')}
          variant="ghost"
        />
      </div>
    </div>
  );
}

// Who came with the person's code, and what is still missing until the invitation counts.
import type { DaavatVaziat } from '#core/model/enums.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import {
  type InviteCondition,
  type InvitedFriend,
  type InviteStep,
  isStepDone,
  type ReferralStatus,
} from '../../logic/referral.ts';
import { partText } from '../texts.ts';

/**
 * The two halves are independent: the conditions are shown even to someone who has invited nobody
 * yet, who then sees them above the empty state. The number in the heading counts the invitations
 * in the list whatever their status, so it can be higher than the number of confirmed ones.
 */
export function Friends({ status: { daavatha, shartha } }: { status: ReferralStatus }) {
  const t = useTexts();
  return (
    <>
      {shartha.length > 0 && <Conditions conditions={shartha} />}
      {daavatha.length > 0 ? (
        <section>
          <SectionHeading
            title={t(`دعوت‌ها (${daavatha.length})`, `Invites (${daavatha.length})`, `الدعوات (${daavatha.length})`)}
          />
          <div className="flex flex-col gap-10">
            {daavatha.map((friend) => (
              <FriendCard friend={friend} key={friend.id} />
            ))}
          </div>
        </section>
      ) : (
        <EmptyStateView
          icon="group_add"
          message={t(
            'کدتان را برای دوستانتان بفرستید. وقتی از وارنو استفاده کنند، اعتبار شما ثبت می‌شود.',
            'Send your code to friends. Once they start using Varnu, your credit is added.',
            'أرسل رمزك إلى أصدقائك. عندما يستخدمون وارنو يُضاف رصيدك.',
          )}
          title={t('هنوز کسی با کد شما نیامده', 'Nobody has used your code yet', 'لم يستخدم أحد رمزك بعد')}
        />
      )}
    </>
  );
}

/**
 * Shows the general rules, without anyone's progress; how far one friend has come with them is
 * drawn by Step. The caller leaves the card out when the list is empty. A condition with meghdar 0
 * has nothing to count and gets no chip, 1 reads as "once" in English, and 3 reads as "3 times".
 */
function Conditions({ conditions }: { conditions: readonly InviteCondition[] }) {
  const t = useTexts();
  return (
    <TitledCard
      icon="workspace_premium"
      subtitle={t(
        'دعوت وقتی تأیید می‌شود که دوستت همه‌ی این‌ها را انجام داده باشد.',
        'An invite is approved once your friend has done all of these.',
        'تُعتمد الدعوة بعد أن ينجز صديقك كل ما يلي.',
      )}
      title={t('شرایط تأیید دعوت', 'Invite approval conditions', 'شروط اعتماد الدعوة')}
    >
      <ul className="flex flex-col gap-6">
        {conditions.map(({ key, onvan, meghdar }) => (
          <li className="flex items-center gap-10 text-body" key={key}>
            <span className="size-6 shrink-0 rounded-full bg-primary" />
            <span className="grow">{onvan}</span>
            {meghdar > 0 && (
              <StatusChip
                label={t(`${meghdar} بار`, meghdar === 1 ? 'once' : `${meghdar} times`, `${meghdar} مرات`)}
                variant="primary"
              />
            )}
          </li>
        ))}
      </ul>
    </TitledCard>
  );
}

/**
 * The record type demands an entry for each DaavatVaziat, so a status added to that type will not
 * compile until it has an icon, a colour and a label here. The labels are spread into the
 * translating function, so their order has to stay Persian, English, Arabic.
 */
const looks: Readonly<Record<DaavatVaziat, { icon: IconName; variant: AppBadgeVariant; label: TextTriple }>> = {
  sabtShode: {
    icon: 'hourglass_top',
    variant: 'warning',
    label: ['در انتظار فعالیت', 'Waiting for activity', 'بانتظار النشاط'],
  },
  taeedShode: { icon: 'check_circle', variant: 'success', label: ['تأیید شد', 'Confirmed', 'تم التأكيد'] },
  radShode: { icon: 'cancel', variant: 'danger', label: ['رد شد', 'Rejected', 'مرفوضة'] },
};

/**
 * The head of the card, with name, number and status chip, is there for each friend. What comes
 * under it depends on how far the invitation has come: a confirmed or rejected one shows no
 * progress and no conditions, even if it carries some.
 */
function FriendCard({ friend }: { friend: InvitedFriend }) {
  const { vaziat, nam, mobile, pishraftFeli, pishraftHadaf, shartha } = friend;
  const t = useTexts();
  const language = useLanguage();
  const { icon, variant, label } = looks[vaziat];
  // Uses || so that an empty name falls back to the general wording as well as a missing one. The
  // avatar and the title share the result and cannot disagree.
  const name = nam || t('دوست دعوت‌شده', 'Invited friend', 'صديق مدعو');
  // Progress makes sense only while the invitation still waits for activity. The second half also
  // protects the division below: 3 of 4 fills the track to 0.75, while a goal of 0 leaves out the
  // whole block, the list of conditions included.
  const isUnderWay = vaziat === 'sabtShode' && pishraftHadaf > 0;
  // The phone number is isolated and set from left to right, because its groups could otherwise
  // change places inside Persian or Arabic text. Its digits are then written in the reader's
  // language. A friend without a number simply has no such line.
  return (
    <AppCard padding="flex flex-col gap-10 p-14">
      <div className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-4">
        <PersonAvatar name={name} radius={19} />
        <div className="min-w-0 grow basis-[6rem]">
          <p className="line-clamp-2 text-body font-bold">{name}</p>
          {mobile && (
            <bdi className="text-caption text-text-muted" dir="ltr">
              {localizedDigits(mobile, language)}
            </bdi>
          )}
        </div>
        <StatusChip icon={icon} label={t(...label)} variant={variant} />
      </div>
      {isUnderWay && (
        <>
          <div className="flex items-center gap-10">
            <ProgressTrack color={colorOf('warning')} height={6} value={pishraftFeli / pishraftHadaf} />
            <b className="shrink-0 text-caption">{partText(t, pishraftFeli, pishraftHadaf)}</b>
          </div>
          {shartha.length > 0 && (
            <CollapsibleSection title={t('شرایط این دعوت', 'Conditions of this invite', 'شروط هذه الدعوة')}>
              <ul className="flex flex-col gap-6">
                {shartha.map((step) => (
                  <Step key={step.key} step={step} />
                ))}
              </ul>
            </CollapsibleSection>
          )}
        </>
      )}
    </AppCard>
  );
}

/**
 * One condition for one friend, with the part reached so far. The count stays visible after the
 * step is done.
 */
function Step({ step }: { step: InviteStep }) {
  const t = useTexts();
  // Whether a step counts as done is decided in the shared logic and not by comparing feli with
  // hadaf here. Colour and icon both follow this one answer, so they change together.
  const isDone = isStepDone(step);
  return (
    <li className={`flex items-center gap-8 text-caption ${isDone ? 'text-success' : 'text-text-muted'}`}>
      <Icon name={isDone ? 'check_circle' : 'radio_button_unchecked'} size={16} />
      <span className="grow">{step.onvan}</span>
      <span className="font-bold">{partText(t, step.feli, step.hadaf)}</span>
    </li>
  );
}

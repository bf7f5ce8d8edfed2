// Who saves for a goal together, and what each has put in.
import { formatPercent } from '#core/model/format.ts';
import type { GoalSaver } from '#core/model/goals/sharing.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, inkOf, tintOf } from '#core/ui/theme/palette.ts';
import { activeMembers, pendingMembers, sharesOf } from '../../logic/shared-goals.ts';
import { privacyText } from '../texts.ts';

/**
 * Plain hex values, handed out by position in the list of active members rather than tied to a
 * person: when somebody leaves, those after them move up a colour.
 */
const colors = ['#6172F3', '#0E9384', '#DD2590', '#F79009', '#7A5AF8', '#2E90FA'];
/**
 * Starts over when the colours run out: with six of them, place 6 gives 6 % 6 = 0, the first
 * again. The remainder stays within the array, which is what the `!` relies on.
 */
const colorAt = (place: number) => colors[place % colors.length]!;

interface MembersCardProps {
  members: readonly GoalSaver[];
  /** Without it nobody can be invited. */
  onInvite?: () => void;
  /**
   * Gets the whole member, not just the id. Without it no row has a button to remove anybody.
   */
  onRemove?: (member: GoalSaver) => void;
}

/**
 * Has two faces: the list of members once the goal is shared, and until then a line that explains
 * saving together. The invite part stands below either of them and depends on `onInvite` alone.
 */
export function MembersCard({ members, onInvite, onRemove }: MembersCardProps) {
  const t = useTexts();
  const active = activeMembers(members);
  // A map from member id to share. The bar is drawn only when it has entries, and then asserts one
  // for each active member, so `sharesOf` has to cover all of them or none.
  const shares = sharesOf(members);
  // Somebody who has only been invited counts as well, so one pending invite is enough to show the
  // list. The chip counts active members only: an active owner with one pending invite reads "1
  // person".
  const isShared = members.some(({ role }) => role === 'member');
  // The bar and the rows walk the same `active` array, so the same place gives a person the same
  // colour in both. Pending members come after them, muted and without a share. The owner's row
  // gets no `onRemove`, whatever the caller passed.
  return (
    <TitledCard
      icon="group"
      title={t('هم‌پس‌اندازها', 'Saving together', 'ادخار مشترك')}
      trailing={
        isShared && (
          <StatusChip
            label={t(
              `${active.length} نفر`,
              active.length === 1 ? '1 person' : `${active.length} people`,
              `${active.length} أشخاص`,
            )}
            variant="info"
          />
        )
      }
    >
      <div className="flex flex-col gap-12">
        {isShared ? (
          <>
            {shares.size > 0 && (
              <ShareBar
                parts={active.map(({ id }, place) => ({ key: id, value: shares.get(id)!, color: colorAt(place) }))}
              />
            )}
            {active.map((member, place) => (
              <MemberRow
                color={colorAt(place)}
                key={member.id}
                member={member}
                onRemove={member.role === 'owner' ? undefined : onRemove}
                share={shares.get(member.id)}
              />
            ))}
            {pendingMembers(members).map((member) => (
              <MemberRow color={colorOf('textMuted')} key={member.id} member={member} onRemove={onRemove} />
            ))}
          </>
        ) : (
          <p className="text-body text-text-muted">
            {t(
              'خانواده یا شریکت رو دعوت کن تا با هم برای این هدف پس‌انداز کنید؛ هر کس سهم خودش رو می‌ریزه.',
              'Invite family or a partner to save for this goal together.',
              'ادعُ عائلتك أو شريكك للادخار معًا.',
            )}
          </p>
        )}
        {onInvite && (
          <>
            <PrivacyLine />
            <AppButton
              fullWidth
              icon="person_add"
              label={t('دعوت هم‌پس‌انداز', 'Invite a co-saver', 'دعوة شريك ادخار')}
              onPress={onInvite}
              variant="light"
            />
          </>
        )}
      </div>
    </TitledCard>
  );
}

/**
 * Exported because the invite sheet shows the same line beside its form.
 */
export function PrivacyLine() {
  const t = useTexts();
  return (
    <p className="flex items-start gap-6 text-caption text-text-muted">
      <Icon className="mt-2 shrink-0" name="lock_outline" size={14} />
      {privacyText(t)}
    </p>
  );
}

interface MemberRowProps {
  member: GoalSaver;
  color: string;
  /**
   * A fraction of the whole, not a percentage: 0.25 is multiplied by 100 and shown as 25 percent.
   * Pending members have none.
   */
  share?: number | undefined;
  /**
   * `undefined` is spelled out because the card passes it on purpose for the owner.
   */
  onRemove?: ((member: GoalSaver) => void) | undefined;
}

/**
 * One person's row, for active and pending members alike. Its colour tints the avatar and the
 * percentage, matching the person's part of the bar.
 */
function MemberRow({ member, color, share, onRemove }: MemberRowProps) {
  const { displayName: name, isMe, role, status, contributionRial, count } = member;
  const isOwner = role === 'owner';
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // The role goes first: an owner never shows as waiting, whatever the status says.
  const isWaiting = !isOwner && status === 'pending';
  // Written in the reader's money from a sum in rials. It appears only when the member is not
  // waiting, as the pending text takes its place.
  const amount = money.ofRials(contributionRial);
  // A share of zero is left out instead of shown as 0 percent; the line below the name still gives
  // the amount and the number of deposits.
  return (
    <div className="capped-growth flex flex-wrap items-center justify-end gap-x-12">
      <PersonAvatar background={tintOf(color, 16)} foreground={inkOf(color)} name={name} radius={18} />
      <div className="whole-words">
        <p className="flex flex-wrap items-center gap-6 text-body font-bold">
          <span className="line-clamp-2">
            {name}
            {isMe && t(' (من)', ' (me)', ' (أنا)')}
          </span>
          {isOwner && <StatusChip label={t('صاحب هدف', 'Owner', 'المالك')} variant="gold" />}
        </p>
        <p className={`text-caption ${isWaiting ? 'text-warning' : 'text-text-muted'}`}>
          {isWaiting
            ? t('منتظر تأیید', 'Pending', 'بانتظار القبول')
            : t(
                `${amount} در ${count} واریز`,
                `${amount} in ${count} ${count === 1 ? 'deposit' : 'deposits'}`,
                `${amount} في ${count} إيداعات`,
              )}
        </p>
      </div>
      {share !== undefined && share > 0 && (
        <span className="font-bold" style={{ color: inkOf(color) }}>
          <Amount isPublic text={formatPercent(share * 100, language)} />
        </span>
      )}
      {onRemove && (
        <IconActionButton
          icon="person_remove"
          label={t(`حذف ${name} از هدف`, `Remove ${name}`, `إزالة ${name}`)}
          onPress={() => onRemove(member)}
        />
      )}
    </div>
  );
}

// How more coins come in: by inviting friends, and by small tasks.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { referralStatusProvider } from '../../store/wallet.ts';

/**
 * Offers a tile for each way to earn that the person's permissions allow, and nothing if there is
 * none. Both tiles are drawn by Tile, which goes to its route when pressed. The invitations tile
 * is a component of its own because it also reads the referral status for its badge.
 */
export function WaysToEarn() {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const [seesInvitations, seesRewards] = [permissions.allows('moaref_vaziat'), permissions.allows('padash_vaziat')];
  // Leaves before the heading, which would otherwise stand above an empty grid.
  if (!seesInvitations && !seesRewards) return null;
  // The grid puts tiles side by side only where each can be 8.5rem wide, and a single tile fills
  // the row. The min with 100% lets a tile shrink in a narrower container instead of overflowing
  // it.
  return (
    <section>
      <SectionHeading title={t('راه‌های افزایش موجودی', 'Ways to add balance', 'طرق زيادة الرصيد')} />
      <div className="capped-growth grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-10">
        {seesInvitations && <InvitationsTile />}
        {seesRewards && (
          <Tile
            icon="emoji_events"
            route="/app/padash"
            text={t('کارهای کوچک، وارنوکوین بیشتر', 'Small tasks, more VarnuCoin', 'مهام صغيرة، وارنوكوين أكثر')}
            title={t('پاداش', 'Rewards', 'المكافآت')}
          />
        )}
      </div>
    </section>
  );
}

/**
 * Mounted only with the invitation permission, so without it this section does not read the
 * referral status.
 */
function InvitationsTile() {
  const t = useTexts();
  // A status that is missing counts as 0, and 0 gives no badge: the tile can be used before the
  // count is known, and 3 confirmed adds "3 confirmed".
  const confirmed = useAtomValue(referralStatusProvider).value?.tedadTaeed ?? 0;
  return (
    <Tile
      badge={confirmed > 0 && t(`${confirmed} تأییدشده`, `${confirmed} confirmed`, `${confirmed} مؤكدة`)}
      icon="card_giftcard"
      route="/app/moaref"
      text={t('کدت را بفرست و وارنوکوین بگیر', 'Send your code and earn VarnuCoin', 'أرسل رمزك واحصل على وارنوكوين')}
      title={t('دعوت', 'Invites', 'الدعوات')}
    />
  );
}

interface TileProps {
  icon: IconName;
  title: string;
  text: string;
  route: string;
  /**
   * False is allowed so that a caller can write a condition, && and the text; Tile then leaves the
   * chip out.
   */
  badge?: string | false;
}

const Tile = ({ icon, title, text, route, badge }: TileProps) => (
  <AppCard onPress={() => goToRoute(route)} padding="flex flex-col gap-6 p-12">
    <span className="flex flex-wrap items-center justify-between gap-6">
      <IconTile icon={icon} size={36} tone="gold" />
      {badge && <StatusChip label={badge} variant="success" />}
    </span>
    <span className="text-body-large font-bold">{title}</span>
    <span className="text-caption text-text-muted">{text}</span>
  </AppCard>
);

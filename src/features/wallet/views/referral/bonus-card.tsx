// What the next few friends bring on top.
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type InviteBonus, invitesToBonus } from '../../logic/referral.ts';
import { useCoins } from '../../store/wallet.ts';
import { partText } from '../texts.ts';

/**
 * Has no case for a missing bonus, so the caller must mount it only when there is one.
 */
export function BonusCard({ bonus }: { bonus: InviteBonus }) {
  const { feli, onvan, padashRial, tedad } = bonus;
  const t = useTexts();
  const coins = useCoins();
  // Comes from the shared logic and is used for the heading only; the track and the line under it
  // work from feli and tedad. English needs its own wording for exactly 1.
  const missing = invitesToBonus(bonus);
  // The check on tedad keeps a target of 0 from dividing: 3 of 5 fills the track to 0.6, while a
  // target of 0 gives an empty track. An empty onvan is filtered out before joining, so the amount
  // never stands behind a lone separator.
  return (
    <AppCard padding="flex flex-col gap-10 p-16" variant="soft">
      <div className="capped-growth flex items-center gap-12">
        <IconTile icon="emoji_events" size={36} tone="gold" />
        <div className="whole-words">
          <h2 className="text-body-large font-bold">
            {t(
              `${missing} دعوت تا جایزه‌ی بعدی`,
              missing === 1 ? '1 invite to the next bonus' : `${missing} invites to the next bonus`,
              `${missing} دعوات حتى المكافأة التالية`,
            )}
          </h2>
          <p className="text-caption text-text-muted">{[onvan, coins(padashRial)].filter(Boolean).join(' · ')}</p>
        </div>
      </div>
      <ProgressTrack color={colorOf('gold')} value={tedad > 0 ? feli / tedad : 0} />
      <p className="text-end text-caption text-text-muted">{partText(t, feli, tedad)}</p>
    </AppCard>
  );
}

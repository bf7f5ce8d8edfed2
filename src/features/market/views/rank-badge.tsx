// The place of a coin among all others; the first three carry a medal.
import { formatNumber } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';

/**
 * Ranks 1 to 3 take their colour and an icon from this list, ranks 4 to 10 the primary colour and
 * later ones the neutral colour. The one colour chosen then tints both the ground and the border.
 */
const medals = ['#e0a21b', '#9aa3ad', '#b87333'];
const bestPlaces = 10;

export function RankBadge({ rank, isLarge = false }: { rank: number; isLarge?: boolean }) {
  const language = useLanguage();
  // Ranks count from 1: rank 1 reads index 0, while rank 4 reads past the end and gets undefined,
  // which means no medal.
  const medal = medals[rank - 1];
  const color = medal ?? colorOf(rank <= bestPlaces ? 'primary' : 'neutral');
  // The number itself is in the primary colour for ranks 4 to 10 only; beside a medal it is muted.
  return (
    <span
      className={`inline-flex items-center gap-2 rounded-full border ${isLarge ? 'px-8 py-3' : 'px-6 py-1'}`}
      dir="ltr"
      style={{ background: tintOf(color, medal ? 16 : 10), borderColor: tintOf(color, 40) }}
    >
      {medal && <Icon color={medal} name="workspace_premium" size={isLarge ? 14 : 11} />}
      <span
        className="text-label-small leading-[1.1] font-extrabold"
        style={{ color: readableColorOf(rank <= bestPlaces && !medal ? 'primary' : 'textMuted') }}
      >
        #{formatNumber(rank, { language })}
      </span>
    </span>
  );
}

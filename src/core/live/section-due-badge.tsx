// The number beside the name of a section: how much falls due or is unread there.
import { atom, useAtomValue } from 'jotai';
import type { DueBadge } from '#core/model/due.ts';
import { areFeaturesHereProvider, findInFeatures } from '#core/navigation/registered-features.ts';
import { useTexts } from '#core/state/language.ts';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';

const none = atom<DueBadge | undefined>(undefined);

/** Takes no space when nothing is due. */
export function SectionDueBadge({ route }: { route: string }) {
  const t = useTexts();
  // The bottom bar is there before them.
  const areFeaturesHere = useAtomValue(areFeaturesHereProvider);
  const badge = useAtomValue((areFeaturesHere && findInFeatures(({ dueBadges }) => dueBadges, route)) || none);
  if (!badge) return null;
  const { count, isOverdue, isNews } = badge;
  const label = isNews
    ? t(`${count} پیام نخوانده`, `${count} unread`, `${count} غير مقروءة`)
    : t(`${count} سررسید`, `${count} due`, `${count} استحقاقات`);
  return (
    <span aria-label={label} role="img">
      <CountBadge color={readableColorOf(isOverdue ? 'danger' : 'warning')} count={count} />
    </span>
  );
}

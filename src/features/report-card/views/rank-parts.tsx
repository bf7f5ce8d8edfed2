// The pieces from which the cards of the rank are made.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { dayNumber } from '#core/model/day-number.ts';
import type { VarnuRank } from '#core/model/enums.ts';
import { withSign } from '#core/model/format.ts';
import type { When } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { RankRisk, RankStep } from '#core/model/rank.ts';
import { openAppLink } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { rankColors } from '#core/ui/rank/pieces.ts';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { sourceIcon, sourceRoute, stepPace, stepText } from '../logic/rank-sources.ts';

/** From the colour of one rank into that of the next. */
export function RankBar({ value, from, to }: { value: number; from: VarnuRank; to: VarnuRank }) {
  const t = useTexts();
  // The theme's gold is passed on to rankColors for both ends, so the bar follows the current
  // theme.
  const { gold } = useColors();
  // The bar starts in the light shade of the present rank and ends in the lightest of the next.
  // The drawn width is held between 4 and 100 percent, so that a value of 0 still shows a small
  // piece, while aria-valuenow reports the unraised number: 0 is drawn as 4% and read out as 0,
  // and 0.5 is 50 in both.
  const [start, end] = [rankColors(from, gold).light, rankColors(to, gold).lightest];
  return (
    <span
      aria-label={t('راه تا درجه‌ی بعد', 'The way to the next rank', 'الطريق إلى الدرجة التالية')}
      aria-valuemax={100}
      aria-valuemin={0}
      aria-valuenow={Math.round(value * 100)}
      className="block h-8 w-full overflow-hidden rounded-full bg-current/16"
      role="progressbar"
    >
      <span
        className="block h-full rounded-full transition-[width] duration-600 ease-out-cubic ltr:bg-linear-to-r rtl:bg-linear-to-l starting:w-0"
        style={{ width: `${Math.min(Math.max(value, 0.04), 1) * 100}%`, ...gradient(start, end) }}
      />
    </span>
  );
}

/**
 * Sets the gradient variables of Tailwind inline, because the colours are worked out while
 * rendering and cannot be written as class names. RankBar spreads the result into its style next
 * to the width.
 */
const gradient = (from: string, to: string) => ({
  '--tw-gradient-from': from,
  '--tw-gradient-to': to,
  '--tw-gradient-stops': `${from}, ${to}`,
});

/**
 * A highlighted remark shared by the risk and path cards. The icon keeps its place beside the
 * first line when the text wraps.
 */
export const RankNote = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex gap-8 rounded-12 bg-warning-soft px-12 py-10 text-body text-warning">
    <Icon className="mt-2" name={icon} size={18} />
    <span className="whole-words">{children}</span>
  </p>
);

/** A sign stays in front of its number also in a text from right to left. */
export const PointsChip = ({ points, variant = 'success' }: { points: number; variant?: 'success' | 'info' }) => {
  const t = useTexts();
  // The plus is written here and the sign then handled by withSign; the same text goes to t three
  // times because it has no words to translate.
  const text = withSign(`+${points}`);
  return <StatusChip label={t(text, text, text)} variant={variant} />;
};

/**
 * Shared by both shapes of RouteRow, so rows with and without a page line up in one list.
 */
const rowLook = 'capped-growth flex flex-wrap items-center justify-end gap-x-12 gap-y-4 py-10';

/** Opens the page where it can be done, if there is one. */
export function RouteRow({ route, children }: { route: string | null | undefined; children: ReactNode }) {
  // An empty route counts as none, just like null and undefined. The row is then a plain div
  // without the arrow, so it neither takes focus nor promises a page.
  if (!route) return <div className={rowLook}>{children}</div>;
  return (
    <Button className={`${rowLook} w-full text-start data-pressed:opacity-60`} onPress={() => openAppLink(route)}>
      {children}
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </Button>
  );
}

/**
 * One thing to do, with its pace and points. A finished step swaps the source's icon for a check
 * mark in the success tone, and its chip turns from info to success; it can still be pressed. A
 * step without points shows no chip.
 */
export function StepRow({ step }: { step: RankStep }) {
  const t = useTexts();
  // The step's own route goes before the one known for its source, so the server can lead to a
  // more fitting page.
  const { source, route, points, done } = step;
  // May be empty, in which case the second line is left out instead of taking up space.
  const pace = stepPace(t, step);
  return (
    <RouteRow route={route ?? sourceRoute(source)}>
      <IconTile icon={done ? 'check_circle' : sourceIcon(source)} size={36} tone={done ? 'success' : 'primary'} />
      <span className="flex whole-words flex-col">
        <span className="text-body">{stepText(t, step)}</span>
        {pace && <span className="text-caption text-text-muted">{pace}</span>}
      </span>
      {points > 0 && <PointsChip points={points} variant={done ? 'success' : 'info'} />}
    </RouteRow>
  );
}

/** What keeps the rank; a day that has come counts as one more. */
export function riskText(t: Texts, { date, missingPoints }: RankRisk, today: When): string {
  // Counts whole calendar days and never goes below one: a date three days ahead gives 3, while
  // today or a past date gives 1. The English text then reads "in the next day" instead of "1
  // days".
  const days = Math.max(dayNumber(date) - dayNumber(today), 1);
  return t(
    `${days} روز دیگه اگه ${missingPoints} امتیازِ دیگه جمع کنی، همین درجه برات می‌مونه 💪`,
    `Collect ${missingPoints} more points in the next ${days === 1 ? 'day' : `${days} days`} to keep this rank 💪`,
    `اجمع ${missingPoints} نقطة إضافية خلال ${days} أيام لتحافظ على هذه الدرجة 💪`,
  );
}

/**
 * PathCard puts this in place of the count when no points remain to the target.
 */
export const topText = (t: Texts) =>
  t(
    'به بالاترین درجه رسیدی؛ همین‌طور ادامه بده 👑',
    'You’ve reached the top rank — keep it up 👑',
    'وصلت إلى أعلى درجة — واصل هكذا 👑',
  );

export const PrivacyNote = () => {
  const t = useTexts();
  return (
    <p className="px-20 text-center text-caption text-text-muted">
      {t(
        'درجه‌ی وارنو فقط برای خودته: جایی فرستاده نمی‌شه و ربطی به اعتبارِ بانکی نداره.',
        'Your Varnu rank is just for you: it’s never sent anywhere and has nothing to do with bank credit.',
        'درجة وارنو لك وحدك: لا تُرسل إلى أي مكان ولا علاقة لها بالائتمان المصرفي.',
      )}
    </p>
  );
};

/**
 * The length of the window comes from the caller and is not fixed here, so the sentence stays
 * right if the period for counting points changes.
 */
export const pointsText = (t: Texts, points: number, days: number) =>
  t(
    `${points} امتیاز در ${days} روزِ اخیر`,
    `${points} points in the last ${days} days`,
    `${points} نقطة في آخر ${days} يومًا`,
  );

// "Why?": what a figure comes from, the largest first, each beside what it usually is.

import { formatNumber } from '#core/model/format.ts';
import type { HomeStory } from '#core/model/story.ts';
import { useLanguage } from '#core/state/language.ts';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { Entering, SlideBody, SlideLabel } from './slide-parts.tsx';

/**
 * Draws two blocks on one card: an optional comparison of two totals, then the numbered reasons.
 * Nothing is sorted here; the entry at index 0 simply gets the stronger tint and the dark number,
 * so the reasons have to arrive with the largest first.
 */
export function WhySlide({ story }: { story: HomeStory }) {
  const language = useLanguage();
  // The tone is read without a check further down, so this slide has to be rendered where an
  // accent tone is set; without one the render throws.
  const tone = useAccentTone()!;
  // The defaults cover lists that are undefined. A story without reasons or series then renders an
  // empty list and no comparison.
  const { kicker, title, heading, reasons = [], series = [], seriesLabels = [] } = story;
  // One scale for the whole list, so that bars and marks can be compared across reasons. With
  // amounts 50 and 40 and a usual 80 for the first, the scale is 80: the bars fill 62.5% and 50%,
  // and the first mark stands at 100%. The leading 0 keeps an empty list from giving -Infinity.
  const most = Math.max(0, ...reasons.flatMap(({ amount, usual = 0 }) => [amount, usual]));
  // Held between 0 and 1 so that a bar can't leave its track: a negative amount gives 0. A whole
  // of 0 also gives 0, where the division would give NaN.
  const share = (amount: number, whole: number) => (whole > 0 ? Math.min(Math.max(amount / whole, 0), 1) : 0);
  // The labels come in pairs, a name and then its amount as text: the first amount reads labels 0
  // and 1, the second reads 2 and 3. With other lengths the pairs would not line up, so the block
  // is left out.
  const isCompared = series.length === 2 && seriesLabels.length === 4;
  return (
    <SlideBody>
      <Entering>
        <SlideLabel icon="insights" text={kicker} />
      </Entering>
      <Entering after={60}>
        <p className="text-title leading-[1.5] font-bold">{title}</p>
      </Entering>
      <Entering after={120}>
        <SurfaceCard padding="p-16" radius={20} tint={tone.backdrop}>
          <div className="flex flex-col gap-12 text-start text-body">
            {isCompared && (
              <div className="flex flex-col gap-8 border-b border-current/14 pb-12">
                {series.map((amount, index) => (
                  <div key={seriesLabels[index * 2]}>
                    <p className="flex flex-wrap justify-between gap-x-8 pb-4">
                      <span className="text-text-muted">{seriesLabels[index * 2]}</span>
                      <bdi className="font-black">{seriesLabels[index * 2 + 1]}</bdi>
                    </p>
                    <Bar isMain={index === 0} share={share(amount, Math.max(...series))} />
                  </div>
                ))}
              </div>
            )}
            {heading && <p className="text-caption font-semibold text-text-muted">{heading}</p>}
            <ol className="flex flex-col gap-12">
              {reasons.map(({ label, amount, amountText, usual, usualText }, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: two purchases may have one name and one amount
                <li key={index}>
                  <p className="flex items-center gap-8 pb-4">
                    <span
                      className={`grid size-24 shrink-0 place-items-center rounded-full font-extrabold ${index === 0 ? 'text-black/87' : ''}`}
                      style={{ background: tintOf(tone.backdrop, index === 0 ? 90 : 35) }}
                    >
                      {formatNumber(index + 1, { language })}
                    </span>
                    <span className="whole-words font-semibold">{label}</span>
                    <bdi className="font-extrabold">{amountText}</bdi>
                  </p>
                  <Bar
                    isMain={index === 0}
                    share={share(amount, most)}
                    {...(usual !== undefined && most > 0 && { mark: share(usual, most) })}
                  />
                  {usualText && <p className="pt-4 text-caption text-text-muted">{usualText}</p>}
                </li>
              ))}
            </ol>
          </div>
        </SurfaceCard>
      </Entering>
    </SlideBody>
  );
}

/** The mark stands where the usual amount would end. */
function Bar({ share, mark, isMain }: { share: number; mark?: number; isMain: boolean }) {
  // Both share and mark are fractions from 0 to 1, turned into percentages below.
  const tone = useAccentTone()!;
  // Hidden from screen readers because the figures already stand as text beside the bar. The
  // minimum width keeps a round stub visible even at a share of 0. The mark is placed from the
  // inline start, so it follows the reading direction in Persian and Arabic as the bar does.
  return (
    <span
      aria-hidden="true"
      className="relative block h-12 rounded-full"
      style={{ background: tintOf(tone.content, 8) }}
    >
      <span
        className="block h-full min-w-12 rounded-full"
        style={{ width: `${share * 100}%`, background: tintOf(tone.backdrop, isMain ? 90 : 55) }}
      />
      {mark !== undefined && (
        <span
          className="absolute -inset-y-3 -ms-2 w-3 rounded-full"
          style={{ insetInlineStart: `${mark * 100}%`, background: tone.content }}
        />
      )}
    </span>
  );
}

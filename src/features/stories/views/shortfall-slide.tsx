// An account that cannot pay what falls due: the day, what is due, and what is there.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { jalaliMonthName, toJalali } from '#core/model/jalali.ts';
import type { HomeStory } from '#core/model/story.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { slideFacts } from '../logic/slide-facts.ts';
import { Entering, SlideBody, SlideLabel } from './slide-parts.tsx';

/**
 * Shows a shortfall as a calendar leaf with the due day beside two columns, one for what is due
 * and one for what is there. The due column is always full and serves as the measure; the other is
 * filled by the covered share, and Column hatches the rest. The texts for the amounts come ready
 * from the story, while the numbers in series only set the height. StorySlide checks the lengths
 * of series and seriesLabels and the presence of dueAt before it picks this page, and the
 * assertions here rely on that.
 */
export function ShortfallSlide({ story }: { story: HomeStory }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  const tone = useAccentTone()!;
  const { kicker, title, series, seriesLabels } = story;
  // The order is fixed: first what is due, then what is there. The zeros step in only for a
  // missing element, not for a missing series.
  const [due = 0, there = 0] = series!;
  const [dueText, thereText, missingText] = seriesLabels!;
  const { month, day } = toJalali(story.dueAt!);
  // With 500 due and 200 there the share is 0.4. A negative balance is held at 0 and a balance
  // above the due amount at 1, so the fill never leaves its column. Nothing due gives 0 and avoids
  // a division by zero.
  const covered = due > 0 ? Math.min(Math.max(there / due, 0), 1) : 0;
  return (
    <SlideBody>
      <Entering>
        <SlideLabel icon="warning_amber" text={kicker} />
      </Entering>
      <div className="grid w-full grid-cols-[repeat(auto-fit,minmax(8.5rem,1fr))] items-end gap-16">
        <Entering after={60}>
          <span
            className="w-[clamp(5.5rem,34cqw,9rem)] overflow-clip rounded-20 border-2"
            style={{ borderColor: tintOf(tone.emphasis, 60), background: tintOf(tone.content, 10) }}
          >
            <span className="block py-6 text-label font-bold" style={{ background: tintOf(tone.emphasis, 60) }}>
              {jalaliMonthName(month, language)}
            </span>
            <span className="block py-12 text-display-medium font-black">{localizedDigits(`${day}`, language)}</span>
          </span>
          <span className="pt-12 font-extrabold">{slideFacts(story, language, today).figure}</span>
        </Entering>
        <Entering after={120}>
          <p
            className="mb-12 rounded-full px-12 py-4 text-label font-black text-black/87"
            style={{ background: tone.emphasis }}
          >
            {t(`کسری ${missingText}`, `Short ${missingText}`, `العجز ${missingText}`)}
          </p>
          <div className="flex h-[28cqh] gap-12">
            <Column
              color={tintOf(tone.backdrop, 55)}
              label={t('سررسید', 'Due', 'المستحق')}
              share={1}
              value={dueText!}
            />
            <Column color={tone.backdrop} label={t('موجودی', 'Balance', 'الرصيد')} share={covered} value={thereText!} />
          </div>
        </Entering>
      </div>
      <Entering after={180}>
        <p className="text-title leading-[1.6] font-bold">{title}</p>
      </Entering>
    </SlideBody>
  );
}

interface ColumnProps {
  label: string;
  /**
   * Shown as it is, so it must already be formatted for the language.
   */
  value: string;
  /** Of what is due; what is missing is hatched. */
  share: number;
  color: string;
}

/**
 * The fill is pushed to the bottom of the track and takes share * 100 percent of its height: 0.4
 * covers the lower 40% and leaves the hatch visible in the upper 60%. A share outside 0 to 1 is
 * not caught here; the caller clamps it.
 */
function Column({ label, value, share, color }: ColumnProps) {
  const tone = useAccentTone()!;
  // Diagonal stripes, 5px of colour and 5px of nothing. They lie behind the whole track, so they
  // need no height of their own.
  const hatch = `repeating-linear-gradient(135deg, ${tintOf(tone.emphasis, 35)} 0 5px, transparent 5px 10px)`;
  return (
    <span className="flex h-full max-w-96 flex-col items-center gap-4 text-caption">
      <span
        className="flex min-h-0 w-52 grow flex-col justify-end overflow-clip rounded-12 border"
        style={{ background: hatch, borderColor: tintOf(tone.emphasis, 35) }}
      >
        <span className="block" style={{ height: `${share * 100}%`, background: color }} />
      </span>
      <span className="text-text-muted">{label}</span>
      <bdi className="font-bold">{value}</bdi>
    </span>
  );
}

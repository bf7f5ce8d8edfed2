// What people think of the app, in stars.
import { formatNumber, localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { StarRating } from '#core/ui/fields/star-rating.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { PulseChip } from '../../common/index.ts';
import type { SurveyCounts } from '../store/survey.ts';
import { storeName } from './store-name.ts';

/**
 * The headline gives the average to one decimal and the stores theirs to two; a missing average is
 * a dash in both places, not a zero. The stars beside the headline take whole numbers, so 4.4
 * shows four of them and 4.5 shows five. The list of stores, with its dividing line, disappears
 * when there are none. The chips print the server's counts as they are, none computed from
 * another.
 */
export function SummaryCard({ counts }: { counts: SurveyCounts }) {
  const t = useTexts();
  const language = useLanguage();
  // `content` is the lowest number of stars that counts as happy, and it colours the bars: with 4,
  // the levels 1 to 3 are in the danger colour and 4 and 5 in the success colour. Levels and
  // stores are drawn in the order they arrive, keyed by setare and dargah, so each of these must
  // occur once in its list.
  const { miangin: average, tozi: levels, dargahha: stores, astaneMosbat: content } = counts;
  // Bars are measured against the fullest level, not against the sum of answers: counts of 2, 5
  // and 10 fill 0.2, 0.5 and 1. The extra 1 covers two cases: without it an empty list would give
  // -Infinity, and levels that are all 0 would divide by zero.
  const largest = Math.max(...levels.map(({ tedad }) => tedad), 1);
  return (
    <TitledCard accentIcon icon="star_half" title={t('میانگین امتیاز', 'Average rating', 'متوسط التقييم')}>
      <div className="flex flex-col gap-14">
        <div className="flex flex-wrap items-center gap-12">
          {average === null ? (
            <span className="text-headline font-black">—</span>
          ) : (
            <>
              <AnimatedNumber className="text-headline font-black" decimals={1} value={average} />
              <StarRating size={22} value={Math.round(average)} />
            </>
          )}
        </div>
        <ul className="flex flex-col gap-6">
          {levels.map(({ setare, tedad }) => (
            <li className="flex items-center gap-8 text-caption" key={setare}>
              <span className="flex w-34 items-center gap-2 font-semibold">
                {localizedDigits(`${setare}`, language)}
                <Icon className="text-warning" name="star" size={12} />
              </span>
              <ProgressTrack color={colorOf(setare < content ? 'danger' : 'success')} value={tedad / largest} />
              <span className="w-34 text-end">{localizedDigits(`${tedad}`, language)}</span>
            </li>
          ))}
        </ul>
        <div className="flex flex-wrap gap-8">
          <PulseChip
            icon="help_outline"
            label={t('پرسیده‌شده', 'Asked', 'تم السؤال')}
            tone="info"
            value={counts.porside}
          />
          <PulseChip
            icon="check"
            label={t('پاسخ‌داده', 'Answered', 'تمت الإجابة')}
            tone="primary"
            value={counts.pasokhDade}
          />
          <PulseChip
            icon="storefront"
            label={t('رفته به فروشگاه', 'Went to store', 'ذهب إلى المتجر')}
            tone="success"
            value={counts.beForushgahRaft}
          />
          <PulseChip
            icon="chat_bubble_outline"
            label={t('با توضیح', 'With a comment', 'مع تعليق')}
            tone="warning"
            value={counts.baMatn}
          />
          <PulseChip
            icon="notifications_off"
            label={t('دیگر نپرس', 'Opted out', 'لا تسأل مرة أخرى')}
            tone="textMuted"
            value={counts.digarNapors}
          />
        </div>
        {stores.length > 0 && (
          <ul className="flex flex-col gap-8 border-t border-divider pt-12">
            {stores.map(({ dargah, tedad, miangin }) => (
              <li className="flex flex-wrap items-center gap-x-8 text-body" key={dargah}>
                <span className="min-w-0 flex-1 basis-[6rem]">{storeName(dargah, t)}</span>
                <span className="flex items-center gap-2 font-bold">
                  {miangin === null ? '—' : formatNumber(miangin, { decimals: 2, language })}
                  <Icon className="text-warning" name="star" size={13} />
                </span>
                <span className="min-w-34 text-end text-text-secondary">{localizedDigits(`${tedad}`, language)}</span>
              </li>
            ))}
          </ul>
        )}
      </div>
    </TitledCard>
  );
}

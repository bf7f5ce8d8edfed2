// What rising prices did to a goal. As long as they stand still its head says everything.
import { useAtomValue } from 'jotai';
import { formatPercent } from '#core/model/format.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { goalValueOf } from '../../store/goals.ts';
import { noticeableGap } from '../list/goal-card.tsx';
import { eatenText } from '../texts.ts';

/**
 * Sets a goal's progress by cost beside its progress at today's prices and says what the
 * difference means. WorthCard takes all its figures from one stored value, first decides whether
 * there is anything to tell, and only then draws. Figure and Note hold no logic; they lay out the
 * numbers and the warnings it hands them.
 */
export function WorthCard({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const ago = useAgo();
  const language = useLanguage();
  const money = useMoney();
  const { current, target, progress, progressByCost, gap, erosion, pricedAt } = useAtomValue(goalValueOf(goal.id));
  // The shares come as fractions, so 0.25 is passed on as 25.
  const percent = (share: number) => formatPercent(share * 100, language);
  // Only a positive gap counts as eaten. A goal that is ahead has a negative one and gets no note
  // here.
  const isEaten = gap >= noticeableGap;
  // Null means the erosion is not known, which must not be read as a loss of 0.
  const hasLost = erosion !== null && erosion >= noticeableGap;
  // Compares the written percentages, not the numbers. Two shares that differ only beyond the
  // digits shown count as one, so the card never puts the same figure under both "Nominal" and
  // "Real".
  const isOne = percent(progressByCost) === percent(progress);
  // A known price time is enough to keep the card, even when both shares agree and nothing was
  // lost.
  if (isOne && !isEaten && !hasLost && !pricedAt) return null;
  return (
    <TitledCard icon="speed" title={t('واقعی', 'Real', 'حقيقي')}>
      <dl className="capped-growth grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-12">
        {!isOne && (
          <>
            <Figure label={t('اسمی', 'Nominal', 'اسمي')} text={percent(progressByCost)} tone="text-text-muted" />
            <Figure
              label={t('واقعی', 'Real', 'حقيقي')}
              text={percent(progress)}
              tone={isEaten ? 'text-danger' : 'text-success'}
            />
          </>
        )}
        <Figure label={t('جمع‌شده', 'Saved', 'المُجمَّع')} text={money.ofRials(current)} />
        <Figure label={t('هدف', 'Target', 'الهدف')} text={money.ofRials(target)} />
      </dl>
      {isEaten && <Note icon="trending_down" text={eatenText(t, percent(gap))} tone="text-danger" />}
      {hasLost && (
        <Note
          icon="water_drop"
          text={t(
            `قدرت خرید هدفت ${percent(erosion)} آب رفته`,
            `Your goal has lost ${percent(erosion)} of its purchasing power`,
            `فقد هدفك ${percent(erosion)} من قوته الشرائية`,
          )}
          tone="text-warning"
        />
      )}
      {pricedAt && (
        <p className="pt-10 text-caption text-text-muted">
          {t('قیمت‌ها از ', 'Prices from ', 'الأسعار من ')}
          {ago(pricedAt)}
        </p>
      )}
    </TitledCard>
  );
}

/**
 * The div around dt and dd is a grouping that HTML allows directly inside a dl, so a Figure
 * belongs in that list and nowhere else.
 */
const Figure = ({ label, text, tone = '' }: { label: string; text: string; tone?: string }) => (
  <div className="rounded-12 bg-surface-muted px-12 py-10">
    <dt className="text-caption text-text-muted">{label}</dt>
    <dd className={`text-body-large font-extrabold ${tone}`}>
      <Amount text={text} wraps />
    </dd>
  </div>
);

const Note = ({ icon, text, tone }: { icon: IconName; text: string; tone: string }) => (
  <p className={`flex items-center gap-6 pt-10 text-caption font-bold ${tone}`}>
    <Icon className="shrink-0" name={icon} size={16} />
    {text}
  </p>
);

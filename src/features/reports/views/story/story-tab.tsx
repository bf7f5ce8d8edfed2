// The story of a period: one long page that begins with what it came to.
import { useAtomValue } from 'jotai';
import { useDeferredValue } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { MoodBackdrop } from '#core/ui/motion/mood-backdrop.tsx';
import { useReducesMotion } from '#core/ui/theme/motion.ts';
import { PageNudgeSlot } from '#features/notifications/index.ts';
import type { JudgedFigures } from '../../logic/judged-figures.ts';
import type { PeriodChoice } from '../../logic/period.ts';
import { periodFiguresOf } from '../../store/figures.ts';
import { ChaptersSection } from './chapters-section.tsx';
import { LetterSection, NextStepsSection, YearbookSection } from './closing-sections.tsx';
import { CommitmentsSection } from './commitments-section.tsx';
import { Cover } from './cover.tsx';
import { MomentsSection } from './moments-section.tsx';
import { PeriodStrip } from './period-strip.tsx';
import { PulseSection } from './pulse-section.tsx';
import { Rail, Section } from './section.tsx';
import { CategoriesSection, HabitsSection, MoneyMixSection } from './spending-sections.tsx';
import { PartsOfWealth, WealthSection } from './wealth-sections.tsx';

/**
 * The choice belongs to the parent. The tab only asks for another one through `onChoose`, which it
 * hands to the cover and the strip of periods.
 */
export interface StoryTabProps {
  choice: PeriodChoice;
  onChoose: (choice: PeriodChoice) => void;
}

/**
 * Reads the figures of the chosen period and renders nothing while there are none. With figures,
 * the cover and the strip stand in either case; the count of transactions decides between the full
 * sections and the quiet notice.
 */
export function StoryTab({ choice, onChoose }: StoryTabProps) {
  const figures = useAtomValue(periodFiguresOf(choice));
  const isStill = useReducesMotion();
  if (!figures) return null;
  // `isolate` gives the page its own stacking context, so the backdrop at -1 lies behind the
  // sections yet stays inside this block. The key made of kind and offset mounts the lower part
  // anew for another period: state held in its sections is dropped, and the deferred ones wait for
  // their turn again.
  return (
    <div className="relative isolate -mx-16 -mb-16 px-16 pb-32">
      <div className="absolute inset-0 -z-1">
        <MoodBackdrop animate={!isStill} mood={moodOf(figures)} />
      </div>
      <div className="capped-growth flex flex-col gap-12">
        <Cover figures={figures} onChoose={onChoose} />
        <PeriodStrip choice={choice} onChoose={onChoose} />
      </div>
      {/* The numbers of the sections count those that have something to say. */}
      <div className="capped-growth [counter-reset:section]" key={`${choice.kind} ${choice.offset}`}>
        {figures.count > 0 ? (
          <>
            <UnrollHint />
            <Sections choice={choice} figures={figures} />
          </>
        ) : (
          <QuietPeriod choice={choice} />
        )}
      </div>
    </div>
  );
}

/** From -1, nothing came in, to 1, nothing went out. */
function moodOf({ income, expense, says }: JudgedFigures): number {
  // The difference is measured against the larger side: income 100 and expense 60 give 0.4, income
  // 40 and expense 100 give -0.6. With nothing on either side there is no division and the mood is
  // 0, as it is when `left` and `beyond` are both null.
  const larger = Math.max(income, expense);
  return larger > 0 && (says.left ?? says.beyond) !== null ? (income - expense) / larger : 0;
}

/**
 * `showsAll` is false in the first render; React then renders again in the background with true.
 * The pulse and the chapters therefore appear without waiting for the rest. A new period mounts
 * this component anew, so the two steps repeat.
 */
function Sections({ choice, figures }: { choice: PeriodChoice; figures: JudgedFigures }) {
  const t = useTexts();
  // What stands further down is worked out after the first picture.
  const showsAll = useDeferredValue(true, false);
  // The pulse and the categories get only the booked part of the figures, while the chapters, the
  // moments and the letter get the judged figures whole. Habits, wealth and the yearbook are
  // handed no period. The nudge knows two surfaces: a week has its own, and any other kind counts
  // as a month.
  return (
    <>
      <PulseSection figures={figures.booked} />
      <ChaptersSection figures={figures} />
      {showsAll && (
        <>
          <CategoriesSection figures={figures.booked} />
          <MoneyMixSection choice={choice} />
          <HabitsSection />
          <MomentsSection figures={figures} />
          <CommitmentsSection choice={choice} />
          <WealthSection />
          <PartsOfWealth />
          <PageNudgeSlot
            frame={(strip) => <Section title={t('✦ نگاه وارنو', '✦ Varnu’s take', '✦ نظرة وارنو')}>{strip}</Section>}
            surface={choice.kind === 'week' ? 'story.week' : 'story.month'}
          />
          <LetterSection figures={figures} />
          <NextStepsSection choice={choice} />
          <YearbookSection />
          <EndMark />
        </>
      )}
    </>
  );
}

/**
 * Drifts without end, 900 ms each way, with the distance set beside the animation as `--drift-y`.
 */
function UnrollHint() {
  const t = useTexts();
  return (
    <p className="flex animate-[drift-y_900ms_ease-in-out_infinite_alternate] flex-col items-center pt-18 text-caption font-bold text-text-secondary [--drift-y:3px]">
      {t('تومار را باز کن', 'Unroll the scroll', 'افتح الطومار')}
      <Icon name="expand_more" size={20} />
    </p>
  );
}

/**
 * Stands in for the sections when the period counts no transactions. Commitments are asked for
 * here too, but with `hidesWhenEmpty`, which the full story does not pass.
 */
function QuietPeriod({ choice }: { choice: PeriodChoice }) {
  const t = useTexts();
  return (
    <>
      <EmptyNotice
        title={t('این دوره تراکنشی ندارد', 'No transactions in this period', 'لا توجد معاملات في هذه الفترة')}
      />
      <CommitmentsSection choice={choice} hidesWhenEmpty />
    </>
  );
}

/**
 * Last of the deferred sections, so it never shows before those above it have been rendered.
 */
function EndMark() {
  const t = useTexts();
  return (
    <footer>
      <Rail height={26} />
      <p className="flex flex-col items-center gap-10 text-body font-bold">
        <span className="grid size-46 place-items-center rounded-full bg-brand text-on-primary">
          <Icon name="menu_book" size={22} />
        </span>
        {t('پایانِ تومار', 'End of the scroll', 'نهاية الطومار')}
      </p>
    </footer>
  );
}

/*
 * Draws the way from sign-up to coming back as a list of steps, with the loss on the way to a step
 * written above it. The funnel report of the period passes through Block to the list, which gets
 * its losses from dropsOf and pairs them with the steps by position. The first step counts as the
 * whole: its number appears in the caption and also decides whether the sample is called small.
 */
import { inSentence } from '#core/model/format.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { figureText } from '../../logic/figure-text.ts';
import { type Drop, dropsOf } from '../../logic/judgement.ts';
import type { Period } from '../../logic/period.ts';
import type { FunnelStep } from '../../logic/reports.ts';
import { stepName } from '../../logic/steps.ts';
import { reportOf } from '../../store/reports.ts';
import { Block, SmallSample, useNoData } from '../block.tsx';
import { Figure, useWriting } from '../figures.tsx';

/**
 * Only the steps are taken from the report; Block handles the report until its data is there.
 */
export function FunnelBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block
      detail={t(
        'از ثبت‌نام تا برگشتن دوباره، قدم به قدم؛ بین قدم‌ها نوشته چند درصد جا ماندند',
        'From sign-up to coming back, step by step; between steps you see how many dropped',
        'من التسجيل إلى العودة، خطوةً بخطوة؛ بين الخطوات ترى كم توقّف',
      )}
      report={reportOf('funnel', period)}
      title={t('چند نفر واقعاً شروع کردند؟', 'How many actually got started?', 'كم منهم بدأ فعلًا؟')}
    >
      {({ steps }) => <Steps steps={steps} />}
    </Block>
  );
}

/**
 * Relies on dropsOf returning one entry for each step, in the same order, because drops[place] is
 * asserted to exist. DropLine stands before StepRow in the item, so a loss reads as happening on
 * the way into that step.
 */
function Steps({ steps }: { steps: readonly FunnelStep[] }) {
  const t = useTexts();
  const noData = useNoData();
  // An empty list and a first step that nobody reached both give 0, and both end in the notice.
  const people = steps[0]?.count ?? 0;
  if (people === 0) return <EmptyNotice title={noData} />;
  const drops = dropsOf(steps);
  const count = inSentence(people);
  return (
    <AppCard>
      <p className="pb-6 text-caption text-text-muted">
        {t(
          `از ${count} ثبت‌نام همین بازه`,
          `Out of ${count} sign-ups in this period`,
          `من أصل ${count} تسجيلًا في هذه الفترة`,
        )}
      </p>
      <ol>
        {steps.map((step, place) => (
          <li key={step.key}>
            <DropLine drop={drops[place]!} />
            <StepRow step={step} />
          </li>
        ))}
      </ol>
      <SmallSample people={people} />
    </AppCard>
  );
}

/**
 * The percentage comes with the step and is not worked out here. The text uses it as it is, while
 * the track takes a fraction: 45 fills 0.45.
 */
function StepRow({ step: { key, count, pct } }: { step: FunnelStep }) {
  const writing = useWriting();
  return (
    <div className="py-4">
      <p className="flex items-baseline gap-8 pb-5">
        <span className="min-w-0 flex-1 text-body">{stepName(key, writing.t)}</span>
        <Figure>{figureText('count', count, writing)}</Figure>
        <bdi className="min-w-44 text-end text-caption text-text-secondary">{figureText('percent', pct, writing)}</bdi>
      </p>
      <ProgressTrack color={colorOf('info')} height={10} value={pct / 100} />
    </div>
  );
}

function DropLine({ drop: { percent, isBiggest } }: { drop: Drop }) {
  const writing = useWriting();
  const { t } = writing;
  // Tests for undefined and not for falsy, so a step without a drop figure gets no line, while a
  // drop of 0 percent is still written.
  if (percent === undefined) return null;
  const lost = figureText('percent', percent, writing);
  return (
    <p
      className={`flex items-center gap-4 ps-8 text-label-small ${isBiggest ? 'font-bold text-warning' : 'text-text-secondary'}`}
    >
      <Icon name="arrow_downward" size={14} />
      {t(`${lost} جا ماندند`, `${lost} dropped`, `توقّف ${lost}`)}
      {isBiggest && ` · ${t('بیشترین ریزش', 'biggest drop', 'أكبر تسرّب')}`}
    </p>
  );
}

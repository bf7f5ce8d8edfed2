// An answer on its way: what the assistant looks at, and the words that have come.
import { useEffect, useState } from 'react';
import { useServerText } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { type Running, stopAnswer } from '../store/answers.ts';
import { AnswerText } from './answer-text.tsx';
import { SmallAction } from './small-action.tsx';

/**
 * Shows an answer while it is being made. As long as no text has come, a count of seconds since
 * the start drives the waiting view: finished steps, a status line and, from the second second on,
 * a cancel button. Once there is text, it takes the place of all of these and grows above the
 * moving dots.
 */
function useSecondsSince(start: number) {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    // Measured from the start and not added up tick by tick, so late timer runs cause no drift.
    // After 3999 ms it gives 3, and a start that lies ahead of the clock gives 0.
    const count = () => setSeconds(Math.max(0, Math.floor((now() - start) / 1000)));
    const timer = setInterval(count, 1000);
    // The interval first fires after a second. This call sets the right number at once when the
    // view mounts in the middle of an answer.
    count();
    return () => clearInterval(timer);
  }, [start]);
  return seconds;
}

const Dots = () => (
  <span aria-hidden className="flex gap-4">
    {[0, 1, 2].map((dot) => (
      <span
        className="size-6 animate-pulse rounded-full bg-primary motion-reduce:animate-none"
        key={dot}
        style={{ animationDelay: `${dot * 180}ms` }}
      />
    ))}
  </span>
);

export function Progress({ running: { startedAt, text, working, steps, hasChart } }: { running: Running }) {
  const t = useTexts();
  const read = useServerText();
  const seconds = useSecondsSince(startedAt);
  // This return has to stay below the hooks, which React needs in the same order on each render.
  if (text) {
    return (
      <div className="flex flex-col gap-10">
        <AnswerText text={text} />
        {hasChart && <SkeletonBar height={96} radius={16} />}
        <Dots />
      </div>
    );
  }
  // Something being read right now goes before the clock. Otherwise the words follow the time
  // alone, not any reported progress: 0 to 3 seconds the question, 4 to 11 the data, 12 to 21 the
  // numbers, and from 22 on the writing.
  const status = working
    ? t(`دارم ${read(working)} را می‌خوانم…`, `Reading ${read(working)}…`, `أقرأ ${read(working)}…`)
    : seconds < 4
      ? t('دارم سؤالت را می‌خوانم…', 'Reading your question…', 'أقرأ سؤالك…')
      : seconds < 12
        ? t('دارم داده‌های مالی‌ات را نگاه می‌کنم…', 'Looking at your financial data…', 'أطّلع على بياناتك المالية…')
        : seconds < 22
          ? t('دارم حساب‌وکتاب می‌کنم…', 'Crunching the numbers…', 'أحسب الأرقام…')
          : t('دارم جواب را می‌نویسم…', 'Writing the answer…', 'أكتب الإجابة…');
  return (
    <div className="flex flex-col gap-6 text-body-small" role="status">
      {steps.map((step) => (
        <span className="flex items-center gap-6 text-text-muted" key={step}>
          <Icon className="text-success" name="check" size={15} />
          {read(step)}
        </span>
      ))}
      <span className="flex items-center gap-10 font-semibold">
        <Dots />
        {status}
      </span>
      {seconds > 1 && (
        <span className="flex items-center gap-8 text-caption text-text-muted">
          {t(`${seconds} ثانیه`, `${seconds}s`, `${seconds} ثانية`)}
          <SmallAction
            icon="stop_circle"
            label={t('لغو', 'Cancel', 'إلغاء')}
            onPress={() => stopAnswer(false)}
            showsLabel
          />
        </span>
      )}
    </div>
  );
}

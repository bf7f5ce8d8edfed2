// The first steps with the app: the next one in full, the others below it, and a small feast after the last.
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect } from 'react';
import { Button } from 'react-aria-components/Button';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { tintOf } from '#core/ui/theme/palette.ts';
import type { SetupTask } from '../../logic/setup.ts';
import {
  dismissSetup,
  putSetupAside,
  setupTasksProvider,
  wasPutAsideProvider,
  wasSetupOpenProvider,
} from '../../store/setup.ts';
import { taskLooks } from './task-looks.ts';

/**
 * The first open task in the given order is shown in full, the other open ones as rows, the done
 * ones in a line at the end. Of four tasks with the first and third done, the second is next, the
 * fourth is a row and the header says 2 of 4. When no task is open, next is undefined and the
 * feast takes the place of the card.
 */
export function SetupCard() {
  const tasks = useAtomValue(setupTasksProvider);
  const [next, ...others] = tasks.filter(({ isDone }) => !isDone);
  const done = tasks.filter(({ isDone }) => isDone);
  const noteOpen = useSetAtom(wasSetupOpenProvider);
  const isOpen = next !== undefined;
  // Notes that the steps were seen open. It happens in an effect, since a component may not change
  // shared state while it renders, and only while a task is open: coming straight to the feast
  // does not set it. Nothing here takes the note back.
  useEffect(() => {
    if (isOpen) noteOpen(true);
  }, [isOpen, noteOpen]);
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // at each render, also when the last task gets done.
  if (!isOpen) return <SetupComplete />;
  return (
    <div className="capped-growth">
      <AppCard>
        <SetupHeader done={done.length} total={tasks.length} />
        <NextTask {...next} />
        {others.map((task) => (
          <TaskRow key={task.id} {...task} />
        ))}
        {done.length > 0 && <DoneTasks tasks={done} />}
      </AppCard>
    </div>
  );
}

function SetupComplete() {
  const t = useTexts();
  // The empty list ties tick and confetti to the appearance of the card: later renders, such as a
  // change of language, do not repeat them. The confetti is not waited for.
  useEffect(() => {
    tick('medium');
    void burstConfetti();
  }, []);
  return (
    <AppCard variant="success">
      <div className="flex items-center gap-12">
        <ProgressRing color={useColors().success} progress={1} size={52} strokeWidth={5}>
          <Icon className="text-success" name="check" size={24} />
        </ProgressRing>
        <div className="whole-words">
          <h2 className="text-title-medium font-black">{t('راه‌اندازی کامل شد', 'Setup complete', 'اكتمل الإعداد')}</h2>
          <p className="text-caption text-text-muted">
            {t(
              'همه‌چیز آماده است. از اینجا به بعد داشبوردِ کاملت را می‌بینی.',
              'You’re all set. Your full dashboard is unlocked from here on.',
              'كل شيء جاهز. من الآن فصاعدًا ترى لوحتك كاملة.',
            )}
          </p>
        </div>
      </div>
      <div className="flex pt-12">
        <AppButton label={t('باشه', 'Got it', 'حسنًا')} onPress={() => void dismissSetup()} size="sm" />
      </div>
    </AppCard>
  );
}

/**
 * SetupCard draws this only while a task is open, so total is at least 1 and the division is never
 * by zero; for the same reason left is at least 1. With 1 of 4 done the ring stands at 0.25, the
 * text in it says 1/4 and 3 steps are left. The single last step has a sentence of its own.
 */
function SetupHeader({ done, total }: { done: number; total: number }) {
  const t = useTexts();
  const language = useLanguage();
  // Changes only the label of the button: after the card has been put aside once it says "Hide"
  // instead of "Hide for now". The press does the same in both cases.
  const wasPutAside = useAtomValue(wasPutAsideProvider);
  const left = total - done;
  return (
    <div className="flex items-center gap-12">
      <div className="flex whole-words flex-wrap items-center gap-12">
        <ProgressRing progress={done / total} size={52} strokeWidth={5}>
          <bdi className="text-label-medium font-black text-primary">
            {formatNumber(done, { language })}/{formatNumber(total, { language })}
          </bdi>
        </ProgressRing>
        <div className="whole-words">
          <h2 className="text-title-medium font-black">{t('راه‌اندازی وارنو', 'Set up Varnu', 'إعداد وارنو')}</h2>
          <p className="text-caption text-text-muted">
            {left === 1
              ? t('فقط یک قدم مانده', 'Just one step left', 'بقيت خطوة واحدة فقط')
              : t(`${left} قدم مانده`, `${left} steps left`, `بقيت ${left} خطوات`)}
          </p>
        </div>
      </div>
      <Button
        aria-label={wasPutAside ? t('پنهان کن', 'Hide', 'إخفاء') : t('فعلاً پنهان کن', 'Hide for now', 'إخفاء الآن')}
        className="-me-8 grid size-40 shrink-0 place-items-center self-start rounded-full text-icon-muted"
        onPress={() => {
          // The tick comes first so that the finger gets its answer at once; putting the card
          // aside goes on without being waited for.
          tick();
          void putSetupAside();
        }}
      >
        <Icon name="close" size={18} />
      </Button>
    </div>
  );
}

/**
 * Only the id is taken from the task. Text, icon, color and what the button does come from
 * taskLooks, so a new task needs an entry there, or taking it apart would throw. Background and
 * border are two strengths of the same color, 8 and 28.
 */
function NextTask({ id }: SetupTask) {
  const t = useTexts();
  const { icon, color, title, body, action, run } = taskLooks[id];
  return (
    <div
      className="mt-12 flex flex-col items-start gap-12 rounded-16 border p-14"
      style={{ background: tintOf(color, 8), borderColor: tintOf(color, 28) }}
    >
      <div className="flex flex-wrap items-center gap-12">
        <span
          className="grid size-42 shrink-0 place-items-center rounded-12 text-on-primary"
          style={{ background: color }}
        >
          <Icon name={icon} size={21} />
        </span>
        <div className="whole-words">
          <h3 className="text-body-large font-bold">{t(...title)}</h3>
          <p className="text-caption text-text-muted">{t(...body)}</p>
        </div>
      </div>
      <AppButton label={t(...action)} onPress={() => void run()} size="sm" />
    </div>
  );
}

/**
 * The whole row is the button and starts the same run as the large form would, so the steps can be
 * taken in any order. After a step is done the list of tasks decides which one is next, not this
 * row.
 */
function TaskRow({ id }: SetupTask) {
  const t = useTexts();
  const { icon, color, title, run } = taskLooks[id];
  return (
    <Button
      className="mt-8 flex min-h-44 w-full items-center gap-12 text-start"
      onPress={() => {
        tick();
        void run();
      }}
    >
      <span
        className="grid size-32 shrink-0 place-items-center rounded-8"
        style={{ background: tintOf(color, 12), color }}
      >
        <Icon name={icon} size={17} />
      </span>
      <span className="whole-words text-body font-bold">{t(...title)}</span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </Button>
  );
}

/**
 * Drawn only when at least one task is done. The titles stand in one line, two of them as "A · B",
 * and cannot be pressed. The hidden word before them tells a screen reader what the check mark
 * tells the eye.
 */
function DoneTasks({ tasks }: { tasks: readonly SetupTask[] }) {
  const t = useTexts();
  return (
    <p className="mt-12 flex items-start gap-8 text-caption text-text-muted">
      <Icon className="text-success" name="check_circle" size={16} />
      <span className="sr-only">{t('انجام شد:', 'Done:', 'تم:')}</span>
      {tasks.map(({ id }) => t(...taskLooks[id].title)).join(' · ')}
    </p>
  );
}

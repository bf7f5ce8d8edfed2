// Today's tasks one at a time, each with the way to do it or to put it off until tomorrow.

import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useId, useRef } from 'react';
import type { BiteTone } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { goToRoute, openAppLink } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { todaySnoozeProvider } from '#core/state/today-snooze.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AllLink } from '#core/ui/buttons/small-links.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { PageCarousel } from '#core/ui/motion/switchers.tsx';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';
import { type TodayTask, taskLooks, taskText, type Waiting } from '../logic/today-tasks.ts';
import { cardFactsProvider, type PulseCardFacts } from '../store/card.ts';
import { fileExpenses, isAnythingPutOffProvider } from '../store/today.ts';

/**
 * `waiting` and `isAllWell` matter only when the list of tasks is empty; with tasks to show,
 * neither is looked at.
 */
interface TodayTasksProps {
  facts: Pick<PulseCardFacts, 'tasks' | 'waiting'>;
  /** False also where the sentence above asks to watch out. */
  isAllWell: boolean;
}

/**
 * Shows the tasks as pages of a carousel, or a closing line when none is left. Putting a task off
 * stores its id through `todaySnoozeProvider`; the list itself comes from the props and is not
 * changed here.
 */
export function TodayTasks({ facts: { tasks, waiting }, isAllWell }: TodayTasksProps) {
  const t = useTexts();
  const putOff = useSetAtom(todaySnoozeProvider);
  // Called before the choice between list and closing line, so that it stays mounted while the
  // last task goes away and can notice the step from some tasks to none.
  useCelebration();
  return (
    <div className="mt-8 border-t border-text/10 pt-8">
      {tasks.length === 0 ? (
        <div className="flex items-center gap-10 text-body">
          <Icon
            className={waiting ? 'text-warning' : 'text-success'}
            name={waiting ? 'schedule' : 'check_circle'}
            size={20}
          />
          <p>
            <span className="block font-bold">{noTaskText(t, isAllWell, waiting)}</span>
            <span className="block text-caption text-text-secondary">
              {t(
                'اگه امروز خرجی کردی، همین حالا ثبتش کن.',
                'Spent something today? Record it now.',
                'أنفقت شيئًا اليوم؟ سجِّله الآن.',
              )}
            </span>
          </p>
        </div>
      ) : (
        <>
          <PageCarousel>
            {tasks.map((task) => (
              <TaskRow key={task.id} onPutOff={() => putOff(task.id)} task={task} />
            ))}
          </PageCarousel>
          <div className="-mb-6 flex justify-end">
            <AllLink
              label={t('همه‌ی پیشنهادها', 'All suggestions', 'كل الاقتراحات')}
              onPress={() => goToRoute('/app/suggestions')}
            />
          </div>
        </>
      )}
    </div>
  );
}

/**
 * What waits goes before any good news: `isAllWell` counts only when `waiting` is null. A
 * `waiting` other than `today` is worded as overdue.
 */
function noTaskText(t: Texts, isAllWell: boolean, waiting: Waiting | null): string {
  if (waiting === 'today') return t('امروز سررسید داری', 'Something is due today', 'لديك استحقاق اليوم');
  if (waiting) return t('سررسیدِ عقب‌افتاده داری', 'Something is overdue', 'لديك استحقاق متأخر');
  return isAllWell
    ? t('همه‌چی مرتبه 👌', 'All clear 👌', 'كل شيء على ما يرام 👌')
    : t('برای امروز کاری نمانده', 'Nothing left to do today', 'لا مهام متبقية اليوم');
}

const tones: Readonly<Record<BiteTone, ColorToken>> = {
  ok: 'success',
  watch: 'warning',
  risk: 'danger',
  neutral: 'neutral',
};

/**
 * One task with two ways out: the outlined button does it, the snooze button puts it off.
 */
function TaskRow({ task, onPutOff }: { task: TodayTask; onPutOff: () => void }) {
  const t = useTexts();
  // Ties both buttons to the sentence of their task, as their own labels can be the same on
  // several rows. `useId` keeps the ids apart while the carousel holds more than one row.
  const textId = useId();
  const { icon, action } = taskLooks[task.kind];
  // Expenses without a category have a flow of their own; the other kinds follow the link that the
  // task carries.
  const open = () => (task.kind === 'uncategorized' ? fileExpenses() : openAppLink(task.link));
  return (
    <div className="flex min-h-44 flex-wrap items-center gap-x-10 gap-y-4">
      <span
        className="grid size-30 shrink-0 place-items-center rounded-8 border bg-surface"
        style={{ borderColor: colorOf(tones[task.tone]) }}
      >
        <Icon name={icon} size={16} />
      </span>
      <span className="line-clamp-2 min-w-0 grow basis-[8rem] text-body font-bold" id={textId}>
        {taskText(t, task)}
      </span>
      <span className="ms-auto flex items-center">
        <ActsOn value={textId}>
          <AppButton label={t(...action)} onPress={() => void open()} size="xs" variant="outline" />
          <IconActionButton
            icon="snooze"
            label={t('فردا یادم بنداز', 'Remind me tomorrow', 'ذكّرني غدًا')}
            onPress={onPutOff}
          />
        </ActsOn>
      </span>
    </div>
  );
}

/**
 * The day last celebrated, kept as text in the preferences, so that a restart of the app on the
 * same day does not bring the confetti back.
 */
const celebratedOnProvider = prefAtom('today.celebratedOn', plainText, '');

/**
 * Once a day, when the last task was done and nothing else is due: putting it off is not doing it, and neither is that the
 * day is over.
 */
function useCelebration() {
  const t = useTexts();
  const facts = useAtomValue(cardFactsProvider);
  const count = facts?.tasks.length;
  const isAnythingDue = facts?.waiting === 'today';
  const today = useAtomValue(todayProvider);
  const isAnythingPutOff = useAtomValue(isAnythingPutOffProvider);
  // The day on which tasks were last seen here. It lives as long as the component is mounted, so
  // an app opened on an empty list does not celebrate, and tasks left over from yesterday do not
  // count for today.
  const busyOn = useRef<number>(undefined);
  useEffect(() => {
    // Undefined means that the facts have not arrived, which is not the same as no tasks.
    if (count === undefined) return;
    if (count > 0) {
      busyOn.current = today;
      return;
    }
    // Read straight from the store, not through a hook, so that writing the day does not run the
    // effect again.
    const { get, set } = appStore();
    // On day 20218, two tasks set `busyOn` to 20218; once the count is 0 on that day, this line
    // lets the effect go on. On day 20219 with no new task it stops here. As what is put off or
    // due today is among the dependencies, the celebration can still come when that clears up
    // later.
    if (busyOn.current !== today || isAnythingPutOff || isAnythingDue) return;
    if (get(celebratedOnProvider) === String(today)) return;
    // Stored before anything is shown. A change of language also runs the effect again, as `t` is
    // a dependency, and then the check above ends it.
    set(celebratedOnProvider, String(today));
    void burstConfetti();
    showToast({
      kind: 'success',
      icon: 'celebration',
      title: t('آفرین! کارهای امروز تموم شد', 'Nice! Today’s tasks are done', 'أحسنت! انتهت مهام اليوم'),
    });
  }, [count, today, isAnythingPutOff, isAnythingDue, t]);
}

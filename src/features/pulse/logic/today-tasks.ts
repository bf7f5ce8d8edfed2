// The few things that are worth doing today.
import type { Payable } from '#core/model/advice/to-pay.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { type DueEntry, daysUntilDue, isOverdue } from '#core/model/due.ts';
import type { BiteTone, TodayTaskKind } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export interface TodayTask {
  /** By it the task is put off until tomorrow. */
  readonly id: string;
  /**
   * "helpful" is excluded, so neither taskLooks nor taskText has to provide for it.
   */
  readonly kind: Exclude<TodayTaskKind, 'helpful'>;
  readonly tone: BiteTone;
  /** Where it is done. */
  readonly link: string;
  /** Of what falls due, or of the goal. */
  readonly title?: string;
  /** Of days, messages, numbers or expenses. */
  readonly count?: number;
}

export interface TodayFacts {
  readonly dues: readonly DueEntry[];
  readonly waitingMessages: number;
  readonly unknownSenders: number;
  /** The expenses of this month that lie in no telling category, the newest first. */
  readonly uncategorized: readonly { readonly id: string }[];
  readonly goalsBehind: readonly { readonly id: string; readonly onvan: string }[];
  /**
   * Gets the full task id, such as "sms" or "goal:" with the goal's id, so these ids must stay the
   * same between calls for a task to remain put off.
   */
  readonly isPutOff: (taskId: string) => boolean;
}

const mostTasks = 3;
/**
 * Serves as a filter too: a due whose kind has no page here never becomes a task. Rent and
 * reminders are left to waitingAmong.
 */
const duePages: Readonly<Record<string, string>> = { aghsat: '/app/aghsat', chek: '/app/chek' };

/**
 * The day number is part of the id, so a due moved to another date counts as a new task and is no
 * longer put off.
 */
export const dueTaskId = ({ kind, id, date }: DueEntry): string => `due:${kind}:${id}:${dayNumber(date)}`;

/**
 * Takes outgoing dues from today up to three days ahead, the nearest first; those on the same day
 * keep the order they came in. Overdue ones are left out, as waitingAmong reports them.
 */
function dueTasks(dues: readonly DueEntry[], today: When): readonly TodayTask[] {
  return dues
    .filter((due) => due.flow === 'out' && duePages[due.kind] && daysUntilDue(due, today) >= 0)
    .filter((due) => daysUntilDue(due, today) <= 3)
    .toSorted((a, b) => daysUntilDue(a, today) - daysUntilDue(b, today))
    .map((due) => {
      const { kind, title, opens } = due;
      const count = daysUntilDue(due, today);
      return {
        id: dueTaskId(due),
        kind: 'dueSoon',
        tone: count > 1 ? 'watch' : 'risk',
        link: typeof opens === 'string' ? opens : duePages[kind]!,
        title,
        count,
      };
    });
}

/**
 * The order in which the list is written is the ranking, since nothing sorts it afterwards: dues,
 * messages, senders, expenses without a category, then goals. With three dues near, none of the
 * others is shown.
 */
export function todayTasks(facts: TodayFacts, today: When): readonly TodayTask[] {
  const { dues, waitingMessages, unknownSenders, uncategorized, goalsBehind, isPutOff } = facts;
  // Only the newest expense is opened by the link, while the count covers all of them. An empty
  // list gives undefined, which drops the task.
  const [newest] = uncategorized;
  // Conditions leave false or undefined in the list; the filter at the end removes them together
  // with what was put off.
  const tasks: readonly (TodayTask | false | undefined)[] = [
    ...dueTasks(dues, today),
    waitingMessages > 0 && {
      id: 'sms',
      kind: 'smsImport',
      tone: 'watch',
      link: '/app/sms-inbox',
      count: waitingMessages,
    },
    unknownSenders > 0 && {
      id: 'senders',
      kind: 'unknownSenders',
      tone: 'neutral',
      link: '/app/sms-inbox',
      count: unknownSenders,
    },
    newest && {
      id: 'uncategorized',
      kind: 'uncategorized',
      tone: 'neutral',
      link: `/app/transactions?open=${encodeURIComponent(newest.id)}`,
      count: uncategorized.length,
    },
    ...goalsBehind.map(
      ({ id, onvan }): TodayTask => ({
        id: `goal:${id}`,
        kind: 'goalBehind',
        tone: 'watch',
        link: `/app/hadaf/${encodeURIComponent(id)}?deposit=1`,
        title: onvan,
      }),
    ),
  ];
  // Filtering has to come before the cut: after it, a task that was put off would use up one of
  // the three places.
  return tasks.filter((task) => !!task && !isPutOff(task.id)).slice(0, mostTasks) as readonly TodayTask[];
}

/** What is open though no task tells of it. */
export type Waiting = 'late' | 'today';

/**
 * The rent and a reminder are no tasks, yet they are to be done on their day. What comes in comes by itself, until it is late.
 * @param payables debts are among them, and have no place among the dues
 */
export function waitingAmong(
  { dues, isPutOff }: Pick<TodayFacts, 'dues' | 'isPutOff'>,
  payables: readonly Pick<Payable, 'kind' | 'day' | 'whole'>[],
  today: When,
): Waiting | null {
  // Lateness is checked first and pays no heed to what was put off. Money that should have come in
  // counts here, but a reminder, having no flow, does not.
  if (dues.some((due) => due.flow !== 'none' && isOverdue(due, today))) return 'late';
  // Incoming money is skipped on its day, whereas reminders with flow "none" do count.
  const isOfToday = (due: DueEntry) => due.flow !== 'in' && daysUntilDue(due, today) === 0;
  // Only a debt with an amount still open and dated exactly today matters; one from an earlier day
  // does not make the answer "late".
  const isDebtOfToday = payables.some(
    ({ kind, day, whole }) => kind === 'talab' && day === dayNumber(today) && whole > 0,
  );
  // Putting off works for dues by their task id. A debt has no such id here, so it keeps the
  // answer at "today".
  return isDebtOfToday || dues.some((due) => isOfToday(due) && !isPutOff(dueTaskId(due))) ? 'today' : null;
}

/**
 * Keyed by the kinds a task can have, so a new kind will not compile until it has an icon and a
 * button text.
 */
export const taskLooks: Readonly<Record<TodayTask['kind'], { readonly icon: IconName; readonly action: TextTriple }>> =
  {
    dueSoon: { icon: 'event_available', action: ['ببینش', 'Open', 'افتح'] },
    smsImport: { icon: 'sms', action: ['ثبت کن', 'Record', 'سجِّل'] },
    unknownSenders: { icon: 'person_search', action: ['اضافه‌ش کن', 'Add it', 'أضِفه'] },
    uncategorized: { icon: 'label_off', action: ['دسته بده', 'Categorise', 'صنِّف'] },
    goalBehind: { icon: 'flag', action: ['بریز', 'Contribute', 'أودِع'] },
  };

/**
 * Title and count default because not each kind carries them: goals have no count, and messages
 * have no title. Nothing follows the switch, so a new kind needs its own case.
 */
export function taskText(t: Texts, { kind, title = '', count = 0 }: TodayTask): string {
  switch (kind) {
    case 'dueSoon':
      // One day and zero days get their own words; a count of 3 falls through to "is due in 3
      // days".
      if (count === 1) return t(`${title} فردا سررسیده.`, `${title} is due tomorrow.`, `${title} يستحق غدًا.`);
      return count === 0
        ? t(`${title} امروز سررسیده.`, `${title} is due today.`, `${title} يستحق اليوم.`)
        : t(
            `${title} تا ${count} روز دیگه سررسید می‌شه.`,
            `${title} is due in ${count} days.`,
            `${title} يستحق بعد ${count} أيام.`,
          );
    case 'smsImport':
      return t(
        `${count} پیامکِ بانکی هنوز ثبت نشده.`,
        `${count} bank SMS not recorded yet.`,
        `${count} رسائل بنكية غير مسجّلة.`,
      );
    case 'unknownSenders':
      return t(
        `از ${count} شماره‌ی بانکی پیامک اومده که هنوز به وارنو معرفی نکردی.`,
        `Bank SMS came from ${count} numbers you haven’t added to Varnu yet.`,
        `وصلت رسائل بنكية من ${count} رقم لم تُضِفه إلى وارنو بعد.`,
      );
    case 'uncategorized':
      return t(
        `${count} خرجِ این ماه هنوز دسته‌ی روشنی نداره.`,
        count === 1
          ? '1 expense this month has no clear category.'
          : `${count} expenses this month have no clear category.`,
        `${count} مصروفات هذا الشهر بلا فئة واضحة.`,
      );
    case 'goalBehind':
      return t(
        `هدفِ «${title}» از برنامه عقبه.`,
        `Goal “${title}” is behind schedule.`,
        `الهدف «${title}» متأخر عن الخطة.`,
      );
  }
}

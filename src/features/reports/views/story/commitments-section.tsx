// What the household had agreed to: done, missed, its goals, and what is still ahead.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { openDue } from '#core/live/upcoming-dues.ts';
import { formatNumber } from '#core/model/format.ts';
import type { Standing } from '#core/model/goals/pace.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { type ReadableColor, readableColorOf } from '#core/ui/theme/palette.ts';
import { dueKinds } from '#features/dues/index.ts';
import { type Commitment, missedApart } from '../../logic/commitments.ts';
import type { PeriodChoice } from '../../logic/period.ts';
import { commitmentsOf, type GoalStanding, goalStandingsOf } from '../../store/commitments.ts';
import { Section } from './section.tsx';

/**
 * Shows the commitments of a chosen period as one card of groups. CommitmentsSection reads two
 * atoms made from the choice, settles between nothing, a skeleton, a sentence and the full card,
 * and has missedApart split the missed ones. Group heads a list and puts its items through a row
 * component; with no items it draws nothing, so the card holds just the filled groups.
 * CommitmentRow and GoalRow turn their records into the plain props of Row, whose press leads to
 * openDue or to the goal's route.
 */
interface CommitmentsSectionProps {
  choice: PeriodChoice;
  hidesWhenEmpty?: boolean;
}

export function CommitmentsSection({ choice, hidesWhenEmpty = false }: CommitmentsSectionProps) {
  const t = useTexts();
  // The state matters only while all four lists are empty; as soon as one item is there, the full
  // card is drawn whatever the state says.
  const { done, missed, ahead, state } = useAtomValue(commitmentsOf(choice));
  const goals = useAtomValue(goalStandingsOf(choice));
  // Goals count too: with no commitments but one goal the sum is 1, and the section shows its
  // sentence of zeros above the goals.
  const isEmpty = done.length + missed.length + ahead.length + goals.length === 0;
  // This looks at the counts alone, so with the flag set the section is also absent while loading
  // and after a failed read.
  if (isEmpty && hidesWhenEmpty) return null;
  const title = t('قرارها', 'Commitments', 'الالتزامات');
  // Loading is sorted out first, which leaves just the two states that emptyText accepts.
  if (isEmpty) {
    return (
      <Section title={title}>
        {state === 'loading' ? (
          <LoadingSkeleton blocks={1} padding="none" />
        ) : (
          <p className="text-body font-bold">{emptyText(t, state)}</p>
        )}
      </Section>
    );
  }
  // Only the late ones are called missed in the sentence. With 4 done, 2 ahead and 5 missed that
  // split into 3 late, 1 awaited and 1 unwritten, it reads "4 done, 3 missed and 2 ahead", and the
  // other two appear just in their own groups.
  const { late, awaited, unwritten } = missedApart({ missed });
  // The done list is turned round with toReversed, which copies; reverse would reorder the array
  // held by the atom and flip it again on a later render.
  return (
    <Section title={title}>
      <p className="pb-10 text-body font-semibold">
        {t(
          `${done.length} قرار انجام شد، ${late.length} جا ماند و ${ahead.length} پیشِ روست.`,
          `${done.length} done, ${late.length} missed and ${ahead.length} ahead.`,
          `أُنجزت: ${done.length}، فاتت: ${late.length}، قادمة: ${ahead.length}.`,
        )}
      </p>
      <div className="flex flex-col gap-16 rounded-20 border border-border bg-surface p-14">
        <Group
          icon="check_circle"
          items={done.toReversed()}
          label={['انجام شد', 'Done', 'أُنجز']}
          row={CommitmentRow}
          tone="success"
        />
        <Group icon="cancel" items={late} label={['جا ماند', 'Missed', 'فات']} row={CommitmentRow} tone="danger" />
        <Group
          icon="hourglass_empty"
          items={awaited}
          label={['هنوز نرسیده', 'Not received yet', 'لم يصل بعد']}
          row={CommitmentRow}
          tone="warning"
        />
        <Group
          icon="edit"
          items={unwritten}
          label={['نوشتنِ خرج‌ها', 'Writing down spending', 'تدوين المصروفات']}
          row={CommitmentRow}
          tone="warning"
        />
        <Group icon="flag" items={goals} label={['مقصدها', 'Goals', 'الأهداف']} row={GoalRow} tone="gold" />
        <Group icon="schedule" items={ahead} label={['پیشِ رو', 'Ahead', 'قادم']} row={CommitmentRow} tone="info" />
      </div>
    </Section>
  );
}

/**
 * An empty period and a failed read get different sentences, so a failure is not mistaken for
 * having had no commitments.
 */
const emptyText = (t: Texts, state: 'failed' | 'known') =>
  state === 'known'
    ? t('این بازه قراری نداشتی.', 'No commitments in this period.', 'لا التزامات في هذه الفترة.')
    : t('قرارها را نتوانستیم بخوانیم.', 'The commitments could not be read.', 'تعذرت قراءة الالتزامات.');

/**
 * Applies to each group by itself, while the heading counts everything: a group of 12 says 12 and
 * hands its list a collapsed count of 5.
 */
const mostRows = 5;

interface GroupProps<T> {
  items: readonly T[];
  label: TextTriple;
  icon: IconName;
  tone: ReadableColor;
  /**
   * Used as a component, not called as a plain function, so it may use hooks and receives the
   * item's own fields as its props.
   */
  row: (item: T) => ReactNode;
}

/**
 * The row is renamed to Row because JSX reads a lowercase tag as an HTML element. T must be an
 * object for its fields to be spread into props.
 */
function Group<T extends object>({ items, label, icon, tone, row: Row }: GroupProps<T>) {
  const t = useTexts();
  const language = useLanguage();
  // Stands after the hooks, which have to run in the same order whether or not there are items.
  if (items.length === 0) return null;
  return (
    <div>
      <h3 className="flex items-center gap-6 pb-4 text-caption font-black" style={{ color: readableColorOf(tone) }}>
        <Icon name={icon} size={16} />
        {t(...label)} · {formatNumber(items.length, { language })}
      </h3>
      <ShowMoreList collapsedCount={mostRows}>
        {items.map((item, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: one record may fall due several times
          <Row key={index} {...item} />
        ))}
      </ShowMoreList>
    </div>
  );
}

/**
 * The props are the commitment's fields, kept together so that openDue can be given all of them.
 * It is a new object made by the spread in Group, not the stored record itself.
 */
function CommitmentRow(commitment: Commitment) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { kind, title, date, rials } = commitment;
  // Logging is the one kind not looked up in dueKinds; it falls back to the edit icon and, if it
  // has no title, to an empty one.
  const look = kind === 'logging' ? undefined : dueKinds[kind];
  // An amount that is zero or absent gives no figure at all. An empty title gives way to the label
  // of its kind.
  return (
    <Row
      detail={formatJalaliDayMonth(date, language)}
      figure={rials ? money.ofRials(rials, { compact: true }) : undefined}
      icon={look?.icon ?? 'edit'}
      onPress={() => void openDue(commitment)}
      title={title || (look ? t(...look.label) : '')}
    />
  );
}

/**
 * Typed by Standing, so a standing added there fails to compile until it has its three texts here.
 */
const standings: Readonly<Record<Standing, TextTriple>> = {
  reached: ['رسیدی', 'Reached', 'تحقق'],
  onTrack: ['روی مسیر', 'On track', 'على المسار'],
  begun: ['تازه شروع شده', 'Just begun', 'بدأ للتو'],
  behind: ['عقب', 'Behind', 'متأخر'],
};

function GoalRow({ goal, status, depositCount }: GoalStanding) {
  const t = useTexts();
  // Only English changes its noun: 1 gives "1 deposit", while 0 and 2 give "0 deposits" and "2
  // deposits".
  const deposits = t(
    `${depositCount} واریز در این بازه`,
    depositCount === 1 ? '1 deposit in this period' : `${depositCount} deposits in this period`,
    `${depositCount} إيداعات في هذه الفترة`,
  );
  // The id is encoded so that a slash or question mark in it stays within one segment of the path.
  return (
    <Row
      detail={`${deposits} · ${t(...standings[status])}`}
      icon="flag"
      onPress={() => void pushRoute(`/app/hadaf/${encodeURIComponent(goal.id)}`)}
      title={goal.onvan}
    />
  );
}

interface RowProps {
  icon: IconName;
  title: string;
  detail: string;
  /**
   * Undefined may be passed outright, as CommitmentRow does when there is no amount.
   */
  figure?: string | undefined;
  onPress: () => void;
}

/**
 * The figure is pushed to the end of its line, and keeps to that end when a narrow row wraps it
 * below the title.
 */
const Row = ({ icon, title, detail, figure, onPress }: RowProps) => (
  <Button
    className="flex w-full flex-wrap items-center gap-x-10 rounded-8 py-8 text-start data-pressed:bg-surface-muted"
    onPress={onPress}
  >
    <Icon className="text-icon-muted" name={icon} size={18} />
    <span className="min-w-0 flex-1 basis-64">
      <span className="line-clamp-2 text-body font-bold">{title}</span>
      <span className="block text-caption text-text-secondary">{detail}</span>
    </span>
    {figure && <Amount className="ms-auto text-caption font-bold" text={figure} />}
  </Button>
);

// A task of today as a story. What falls due has stories of its own.
import type { Texts } from '#core/model/language.ts';
import type { HomeStory, StoryQuestion } from '#core/model/story.ts';
import { storyTones } from '#core/model/story-of-figure.ts';
import { words } from '#core/model/words.ts';
import { type TodayTask, taskLooks, taskText } from './today-tasks.ts';

const uncategorized = 'uncategorized';

function questionOf(t: Texts, { id, kind, title = '' }: TodayTask): StoryQuestion | undefined {
  if (kind === uncategorized) {
    return {
      text: t(
        'تراکنش‌های بدون دسته‌بندی رو پیدا کن',
        'Find my uncategorised transactions',
        'ابحث عن معاملاتي غير المصنفة',
      ),
      topic: 'transaction',
    };
  }
  if (kind !== 'goalBehind') return;
  return {
    text: t(
      `با این روند کی به هدفم می‌رسم؟ هدف «${title}»`,
      `At this pace, when will I reach my goal “${title}”?`,
      `بهذا المعدل، متى سأصل إلى هدفي «${title}»؟`,
    ),
    topic: 'hadaf',
    subjectId: id.slice('goal:'.length),
    label: title,
  };
}

/** @param day names it, so that the task is told anew tomorrow */
export function taskStory(t: Texts, task: TodayTask, day: string): HomeStory | undefined {
  const { id, kind, tone, link } = task;
  if (kind === 'dueSoon') return;
  const question = questionOf(t, task);
  return {
    id: `today:${id}:${day}`,
    kind: 'insight',
    topic: `today.${kind}`,
    ref: id,
    isDaily: true,
    groupId: 'today',
    tone: storyTones[tone],
    priority: 40,
    kicker: t(...words.today),
    title: taskText(t, task),
    action: {
      label: t(...taskLooks[kind].action),
      // The button is about all of them.
      kind: kind === uncategorized ? '/app/transactions?filter=uncategorized' : link,
    },
    ...(kind === uncategorized && { dedupeKey: 'tx.uncategorized' }),
    // Other stories tell more about this goal.
    ...(kind === 'goalBehind' && { dedupeKey: id }),
    ...(question && { question }),
  };
}

// Finds what the guide already says about a question that somebody puts in their own words.
import type { Texts } from '../language.ts';
import { normalizePersianText } from '../search-text.ts';
import type { GuideTopic } from './topic.ts';

export type HelpTopic<Id extends string = string> = GuideTopic & { readonly id: Id };

export interface HelpAnswer<Id extends string = string> {
  readonly topic: HelpTopic<Id>;
  /** Absent when the whole topic answers. */
  readonly problem?: NonNullable<GuideTopic['problems']>[number];
}

/** Words that stand in every question and tell nothing. */
const idle = new Set(
  'اپلیکیشن برنامه وارنو نمی نمیشه میشه شود شده نشده کنم کنید کردم چرا چطور چگونه برای اون این های هایی هست نیست دارم ندارم مشکل سلام لطفا the and not'.split(
    ' ',
  ),
);

export const wordsIn = (text: string): ReadonlySet<string> =>
  new Set(
    normalizePersianText(text)
      .split(' ')
      .map((word) => (word.length > 4 && word.endsWith('ها') ? word.slice(0, -2) : word))
      .filter((word) => word.length > 2 && !idle.has(word)),
  );

/** Longer words also count as a part of others. */
const isLike = (one: string, other: string) =>
  one === other || (one.length > 3 && other.includes(one)) || (other.length > 3 && one.includes(other));

const most = 3;
/** So much must speak for a whole topic, and so many words for a single answer. */
const enoughForTopic = 4;
const enoughForAnswer = 2;

/**
 * The best ones first, at most one from each topic.
 * @param enough so many words of a question must be among those that were typed
 */
export function findAnswers<Id extends string>(
  topics: readonly HelpTopic<Id>[],
  question: string,
  t: Texts,
  enough = enoughForAnswer,
): readonly HelpAnswer<Id>[] {
  const asked = [...wordsIn(question)];
  if (asked.length === 0) return [];
  const hits = (text: string) => {
    const words = [...wordsIn(text)];
    return asked.filter((word) => words.some((other) => isLike(word, other))).length;
  };
  const found = topics
    .flatMap((topic) => {
      const { title, summary, words, sections, problems = [] } = topic;
      const inSections = sections.reduce((sum, section) => sum + hits(t(...section.title)), 0);
      const base = 3 * hits(t(...title)) + hits(t(...summary)) + 3 * hits(words) + 2 * inSections;
      const answers = problems
        .map((problem) => ({ topic, problem, count: hits(t(...problem.question)) }))
        .filter(({ count }) => count >= enough)
        .map(({ count, ...answer }) => ({ ...answer, score: base + 3 * count }));
      return base >= enoughForTopic ? [...answers, { topic, score: base }] : answers;
    })
    .sort((one, other) => other.score - one.score);
  const best = found[0]?.score ?? 0;
  return found
    .filter(({ score }) => score >= best / 2)
    .filter(({ topic }, place, all) => all.findIndex((other) => other.topic === topic) === place)
    .slice(0, most)
    .map(({ score: _, ...answer }) => answer);
}

/*
 * Checks `findAnswers` against two small made-up topics: which questions lead to a single answer,
 * which to a whole topic, and which to nothing.
 */
import { expect, test } from 'vitest';
import { textsIn } from '../language.ts';
import { findAnswers, type HelpTopic } from './find-answers.ts';

/**
 * The same text stands in for all languages, so the results do not depend on the language passed
 * to the search.
 */
const same = (text: string) => [text, text, text] as const;
const topic = (id: string, title: string, words: string, questions: readonly string[] = []): HelpTopic => ({
  id,
  title: same(title),
  summary: same(''),
  words,
  sections: [],
  problems: questions.map((question) => ({ question: same(question), answer: same('…') })),
});
/**
 * “وام” is only a keyword here and scores 3, one short of a whole topic. Together with “قسط” it
 * makes 6, but the problem's question shares just one of the two words, so the topic answers and
 * not the problem.
 */
const topics = [
  topic('sms', 'پیامک‌های بانکی', 'پیامک بانک', ['چرا پیامک بانک ثبت نمی‌شود؟', 'پیامک تکراری آمد']),
  topic('loan', 'اقساط', 'وام قسط', ['قسط را زودتر دادم']),
];

// In the first case the title and `words` give 6 each, and the three words shared with the
// question add 9. That answer beats the bare topic at 12, which is then dropped as a repeat.
test.each([
  // Typed on an Arabic keyboard, with words that tell nothing.
  ['سلام، چرا پيامك بانكی ثبت نمی‌شود', ['sms: چرا پیامک بانک ثبت نمی‌شود؟']],
  ['وام', []],
  ['وام و قسط', ['loan']],
  ['سلام لطفا', []],
  ['', []],
])('%s', (question, expected) => {
  // The fourth argument is left out, so the default of two matching words applies to problems.
  const found = findAnswers(topics, question, textsIn.fa);
  // An id alone stands for a whole topic, an id with a question for one problem. The comparison
  // covers the order as well.
  expect(found.map(({ topic, problem }) => (problem ? `${topic.id}: ${problem.question[0]}` : topic.id))).toEqual(
    expected,
  );
});

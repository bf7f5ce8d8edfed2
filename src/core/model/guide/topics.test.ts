/*
 * Checks the search against the real topics rather than made-up ones, so rewording a topic can
 * fail a test here.
 */
import { expect, test } from 'vitest';
import { textsIn } from '../language.ts';
import { guideTopics, searchGuide, visibleGuideTopics } from './topics.ts';

/**
 * Searches as someone outside the staff. The Persian texts matter only when searchGuide falls back
 * to findAnswers.
 */
const find = (query: string) => searchGuide(visibleGuideTopics(false), query, textsIn.fa);

test.each([
  ['اس ام اس', 'bank-sms'],
  ['رمز پويا', 'bank-sms'],
  ['حسابهای', 'bank-accounts'],
  ['قیمت دلار', 'price-board'],
  ['گوشی گم شده', 'profile-security'],
  ['Payslip', 'payroll'],
  ['إيجار', 'recurring'],
  ['dark mode', 'app-tour'],
  ['فراموشی رمز', 'profile-security'],
  ['رمزم یادم رفته', 'profile-security'],
  ['گوشیم گم شده', 'profile-security'],
  ['delete account', 'profile-security'],
  ['عکس رسید', 'transactions'],
  ['پشتیبانی', 'app-tour'],
  ['family', 'dong'],
])('"%s" finds %s', (query, topic) => expect(find(query)).toContain(topic));

// First place is required here, not just presence: topics named by the query’s first word go
// before the others.
test.each(['بودجه‌ی آموزش', 'بودجه درست حساب نمی‌شود', 'budget for school'])('"%s" asks about budgets', (query) =>
  expect(find(query)[0]).toBe('budgets'),
);

test('each question that the guide answers is found as it stands', () => {
  // Collects the texts that miss their topic, so a failure shows which ones.
  const missed = visibleGuideTopics(false).flatMap((id) =>
    (guideTopics[id].problems ?? []).flatMap(({ question }) => question.filter((text) => !find(text).includes(id))),
  );
  expect(missed).toEqual([]);
});

test('a blank search finds all; the topic of the staff is found by nobody else', () => {
  // A blank query leaves only empty words, which every text includes, so the order of the ids is
  // kept.
  expect(find('  ')).toEqual(visibleGuideTopics(false));
  // Empty even after the fallback, which searches the same filtered ids.
  expect(find('admin')).toEqual([]);
  expect(visibleGuideTopics(true)).toContain('monitoring');
});

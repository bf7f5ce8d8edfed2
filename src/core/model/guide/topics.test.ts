import { expect, test } from 'vitest';
import { guideTopicMatches, guideTopics, visibleGuideTopics } from './topics.ts';

const find = (query: string) => visibleGuideTopics(false).filter((id) => guideTopicMatches(guideTopics[id], query));

test.each([
  ['اس ام اس', 'bank-sms'],
  ['رمز پويا', 'bank-sms'],
  ['حسابهای', 'bank-accounts'],
  ['قیمت دلار', 'price-board'],
  ['گوشی گم شده', 'profile-security'],
  ['Payslip', 'payroll'],
  ['إيجار', 'recurring'],
])('"%s" finds %s', (query, topic) => expect(find(query)).toContain(topic));

test('a blank search finds all; the topic of the staff is found by nobody else', () => {
  expect(find('  ')).toEqual(visibleGuideTopics(false));
  expect(find('admin')).toEqual([]);
  expect(visibleGuideTopics(true)).toContain('monitoring');
});

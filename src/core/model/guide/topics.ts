// The guide as a whole: who sees which topic, and by which words it is found. Pages load it when they need it.
import type { Texts } from '../language.ts';
import { normalizePersianText } from '../search-text.ts';
import { aghsat } from './aghsat.ts';
import { appTour } from './app-tour.ts';
import { bankAccounts } from './bank-accounts.ts';
import { bankSms } from './bank-sms.ts';
import { budgets } from './budgets.ts';
import { buildings } from './buildings.ts';
import { calendar } from './calendar.ts';
import { categories } from './categories.ts';
import { chek } from './chek.ts';
import { daraei } from './daraei.ts';
import { dong } from './dong.ts';
import { findAnswers, wordsIn } from './find-answers.ts';
import { gettingStarted } from './getting-started.ts';
import { hadaf } from './hadaf.ts';
import { hoshdar } from './hoshdar.ts';
import { kifpool } from './kifpool.ts';
import { monitoring } from './monitoring.ts';
import { offlineSync } from './offline-sync.ts';
import { payroll } from './payroll.ts';
import { plan } from './plan.ts';
import { portfolioWorth } from './portfolio-worth.ts';
import { priceBoard } from './price-board.ts';
import { profileSecurity } from './profile-security.ts';
import { recurring } from './recurring.ts';
import { reminders } from './reminders.ts';
import { reports } from './reports.ts';
import { talab } from './talab.ts';
import { type GuideTopic, type GuideTopicId, guideTopicIds } from './topic.ts';
import { transactions } from './transactions.ts';

export const guideTopics: Readonly<Record<GuideTopicId, GuideTopic>> = {
  'getting-started': gettingStarted,
  'app-tour': appTour,
  'bank-accounts': bankAccounts,
  transactions,
  categories,
  'bank-sms': bankSms,
  budgets,
  aghsat,
  hoshdar,
  chek,
  hadaf,
  reports,
  reminders,
  recurring,
  talab,
  dong,
  daraei,
  portfolio_arzesh: portfolioWorth,
  'price-board': priceBoard,
  calendar,
  plan,
  buildings,
  payroll,
  'profile-security': profileSecurity,
  'offline-sync': offlineSync,
  kifpool,
  monitoring,
};

export const visibleGuideTopics = (isStaff: boolean): readonly GuideTopicId[] =>
  guideTopicIds.filter((id) => isStaff || !guideTopics[id].isForStaff);

/** Half-spaces count as blanks and as nothing: people write both. */
const searchable = (text: string) =>
  `${normalizePersianText(text)} ${normalizePersianText(text.replaceAll('\u200c', ''))}`;

/** Every word must stand in its titles, in the questions that it answers or among the words that people use for it. */
function matches({ title, summary, sections, words, problems = [] }: GuideTopic, query: string): boolean {
  const questions = problems.map(({ question }) => question);
  const headings = [title, summary, ...sections.map((section) => section.title), ...questions];
  const text = searchable([...headings.flat(), words].join(' '));
  return normalizePersianText(query)
    .split(' ')
    .every((word) => text.includes(word));
}

/** A question mostly begins with what it is about. */
function isNamedFirst({ title }: GuideTopic, query: string): boolean {
  const [first] = wordsIn(query);
  return first !== undefined && searchable(title.join(' ')).includes(first);
}

/** Those of which it is asked, then the others that have all the words; where none has, those that answer it best. */
export function searchGuide(ids: readonly GuideTopicId[], query: string, t: Texts): readonly GuideTopicId[] {
  const named = ids.filter((id) => isNamedFirst(guideTopics[id], query));
  const found = ids.filter((id) => matches(guideTopics[id], query));
  const answers = () =>
    findAnswers(
      ids.map((id) => ({ ...guideTopics[id], id })),
      query,
      t,
      1,
    ).map(({ topic }) => topic.id);
  return [...new Set([...named, ...(found.length > 0 ? found : answers())])];
}

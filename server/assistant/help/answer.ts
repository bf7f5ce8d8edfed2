// Who asks how something is done in the app, or speaks of no money at all, gets a text of its own: the one for which people asked in
// most alike words.
import { startOfDay } from '#core/model/day-number.ts';
import { guideTopics } from '#core/model/guide/topics.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { pagesFor } from '../ear/hear.ts';
import type { Answer } from '../form.ts';
import type { HelpPage } from './page.ts';
import { talk } from './pages/talk.ts';
import { words } from './pages/terms.ts';
import { helpPages } from './pages.ts';

/** So sure is the ear of a page that answers alone, and of each of two that answer together. */
const surely = 0.45;
const perhaps = 0.15;
const mostGuides = 3;

function textOf({ text }: HelpPage, { t, language, now }: Basis): string {
  const dayOf = (day: Date) =>
    `${new Intl.DateTimeFormat(language, { weekday: 'long' }).format(day)} ${formatJalaliDateLong(day, language)}`;
  return t(...text)
    .replace('{today}', () => dayOf(startOfDay(now)))
    .replace('{tomorrow}', () => dayOf(startOfDay(now, 1)));
}

/** All that the assistant knows of the world. */
const ofWorld = new Set(['today', 'tomorrow', 'elsewhere']);

/**
 * What is no question about the app gets small talk, or hears that nobody here knows.
 * @param isOfWorld who asks how pasta is cooked has greeted nobody
 */
export function talkFor(basis: Basis, question: string, isOfWorld: boolean): Answer {
  const [first] = pagesFor(question).filter(({ page }) => (isOfWorld ? ofWorld.has(page) : Object.hasOwn(talk, page)));
  return first && first.share >= perhaps && first.page !== 'elsewhere'
    ? { text: textOf(talk[first.page]!, basis), facts: {} }
    : { text: textOf(talk.elsewhere!, basis) };
}

const meaning =
  /^(?:what(?:['’]s| is| are| does)|شو|شنو|وش|[إا]يش|ما|ماذا|معنی|معنى)\s(?:(?:an?|يعني|[يت]عني|معنى|ه[يو]|کلمه‌?ی?|كلمة)\s)*["“«]?(\p{L}+)["”»]?(?:\s(?:means?|چی).*)?[\s؟?]*$|^["“«]?(\p{L}+)["”»]?\s(?:یعنی|چیه|چیست|به چه معن|يعني)/iu;
/** "What are assets?", where nobody asks for their own. */
export function wordAsked(question: string): HelpPage | undefined {
  const [, one, other] = meaning.exec(question) ?? [];
  const said = (one ?? other)?.toLowerCase();
  return words.find(({ called }) => called.split(' ').some((word) => word === said));
}

export function helpFor(basis: Basis, question: string): Answer {
  const { t } = basis;
  const word = wordAsked(question);
  if (word) return { text: textOf(word, basis), facts: {} };
  const near = pagesFor(question).filter(
    ({ page, share }) => Object.hasOwn(helpPages, page) && (share >= surely || !Object.hasOwn(talk, page)),
  );
  const guidesOf = (pages: typeof near) => [...new Set(pages.flatMap(({ page }) => helpPages[page]!.guide ?? []))];
  const linksTo = (pages: typeof near) =>
    guidesOf(pages).map((guide) => ({ title: t(...guideTopics[guide].title), route: `/app/guide/${guide}` }));
  const [first, second] = near.filter(({ share }) => share >= perhaps);
  if (first) {
    const told = second && first.share < surely ? [first, second] : [first];
    const links = linksTo(told);
    const text = told
      .map(({ page }) => textOf(helpPages[page]!, basis))
      .join(`\n\n${t('یا شاید این:', 'Or perhaps this:', 'أو ربما هذا:')} `);
    return { text, facts: {}, ...(links.length > 0 && { links }) };
  }
  return {
    text: t(
      'جواب این را ندارم؛ شاید در این بخش‌های راهنما باشد.',
      'I have no answer to this. Perhaps these chapters of the guide do.',
      'ليس لدي جواب عن هذا؛ ربما تجده في هذه الأقسام من الدليل.',
    ),
    links: linksTo(near).slice(0, mostGuides),
  };
}

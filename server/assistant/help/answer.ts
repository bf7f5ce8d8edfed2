// Who asks how something is done in the app, or speaks of no money at all, gets a text of its own: the one for which people asked in
// most alike words.
import { startOfDay } from '#core/model/day-number.ts';
import { guideTopics } from '#core/model/guide/topics.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { pagesFor } from '../ear/hear.ts';
import type { Answer } from '../form.ts';
import type { HelpPage } from './page.ts';
import { app } from './pages/app.ts';
import { limits } from './pages/limits.ts';
import { plans } from './pages/plans.ts';
import { recording } from './pages/recording.ts';
import { talk } from './pages/talk.ts';
import { terms } from './pages/terms.ts';

export const helpPages: Readonly<Record<string, HelpPage>> = {
  ...recording,
  ...plans,
  ...app,
  ...limits,
  ...terms,
  ...talk,
};

/** So sure is the ear of a page that answers. */
const surely = 0.35;
const mostGuides = 3;

function textOf({ text }: HelpPage, { t, language, now }: Basis): string {
  const dayOf = (day: Date) =>
    `${new Intl.DateTimeFormat(language, { weekday: 'long' }).format(day)} ${formatJalaliDateLong(day, language)}`;
  return t(...text)
    .replace('{today}', () => dayOf(startOfDay(now)))
    .replace('{tomorrow}', () => dayOf(startOfDay(now, 1)));
}

export function helpFor(basis: Basis, question: string): Answer {
  const { t } = basis;
  const near = pagesFor(question).filter(({ page }) => Object.hasOwn(helpPages, page));
  const guidesOf = (pages: typeof near) => [...new Set(pages.flatMap(({ page }) => helpPages[page]!.guide ?? []))];
  const linksTo = (pages: typeof near) =>
    guidesOf(pages).map((guide) => ({ title: t(...guideTopics[guide].title), route: `/app/guide/${guide}` }));
  const [first] = near;
  if (first && first.share >= surely) {
    const links = linksTo([first]);
    return { text: textOf(helpPages[first.page]!, basis), facts: {}, ...(links.length > 0 && { links }) };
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

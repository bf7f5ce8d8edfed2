// What home tells the demo household through a year: always enough, always whole sentences, always with a way that leads
// somewhere, and the same stories in every language and with amounts hidden.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { spotlightNoticesProvider } from '#core/live/notices.ts';
import { offeredStoriesProvider } from '#core/live/stories.ts';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { isNearDue } from '#core/model/due.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import type { HomeStory } from '#core/model/story.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { hasOpener } from '#core/navigation/index.ts';
import { resolveNotificationRoute } from '#core/navigation/links.ts';
import { matchRoute } from '#core/navigation/navigator.ts';
import { findInFeatures, registeredFeatures } from '#core/navigation/registered-features.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { todayTasksProvider } from '#features/pulse/store/today.ts';
import { amountInRialsProvider } from '#features/transactions/index.ts';
import { startFamilyPhone } from './testing.ts';

/**
 * Starts one demo household and moves its clock through the year, reading at each stop the stories
 * that home would offer. Helpers flatten a story into its texts, check where an action leads and
 * add up a week from the transactions. The tests share the phone and the app store and run one
 * after another, so what one of them sets is there for the next. Stories are recomputed as data
 * arrives, which is why many expectations are polled with vi.waitFor.
 */
const day = 86_400_000;
/**
 * The steps of 14.5 days from here alternate between 09:00 and 21:00 at this offset: the second
 * stop is 4 April at 21:00, the last one 18 March 2027 at 21:00.
 */
const begin = Date.parse('2026-03-21T09:00:00+03:30');
/** Each falls on another day of the week and of the month. */
const days = Array.from({ length: 26 }, (_, index) => begin + index * 14.5 * day);

let family: Awaited<ReturnType<typeof startFamilyPhone>>;
beforeAll(async () => {
  family = await startFamilyPhone(begin);
  // An empty listener keeps the stories mounted between the reads, as a page that shows them
  // would.
  appStore().sub(offeredStoriesProvider, () => {});
});
afterAll(() => family.stop());

/**
 * Drops only what is undefined. An empty string stays in the list, so that the test can find it as
 * a blank text. Slides are not looked into; withSlides lays them out first.
 */
const textsOf = ({
  kicker,
  heading,
  title,
  body,
  figure,
  caption,
  chip,
  action,
  question,
  facts = [],
  steps = [],
}: HomeStory) =>
  [
    ...[kicker, heading, title, body, figure, caption, chip, action?.label, question?.text],
    ...facts.flatMap(({ label, value }) => [label, value]),
    ...steps.flatMap((step) => [step.title, step.value, step.note, step.action?.label]),
  ].filter((text) => text !== undefined);

/**
 * Tries the ways in turn: a url must be a blog address, then a kind with an opener is enough.
 * Otherwise the kind must itself be a path that resolves to exactly itself, so being sent on to
 * some other page counts as a failure. The innermost match, taken without the query, must also be
 * a page of a registered feature.
 */
function leadsSomewhere({ kind = '', url }: NonNullable<HomeStory['action']>): boolean {
  if (url) return url.startsWith('http://localhost/blog/');
  if (hasOpener(kind)) return true;
  const { location } = resolveNotificationRoute(kind);
  const page = matchRoute(location.split('?')[0]!).at(-1);
  return location === kind && !!page && findInFeatures((feature) => feature.pages, page.route.name) !== undefined;
}

const told = () => appStore().get(offeredStoriesProvider);
const withSlides = (stories: readonly HomeStory[]) => stories.flatMap((story) => [story, ...(story.slides ?? [])]);

/** Income and expenses of the seven days from then on, in the books. */
function bookedFrom(start: number): readonly [income: number, expense: number] {
  const amountOf = appStore().get(amountInRialsProvider);
  const first = dayNumber(start);
  const week = (appStore().get(collections.transaction.lastYearsProvider) ?? []).filter(
    ({ tarikh, includeInReport }) => {
      // An entry without a date, or one left out of reports, gets day 0 and so falls outside the
      // week.
      const day = includeInReport && tarikh ? dayNumber(tarikh) : 0;
      // Seven days with the end left out: if first is 100, days 100 to 106 count and 107 does not.
      return day >= first && day < first + 7;
    },
  );
  const sumOf = (type: string) =>
    week
      .filter(({ transactionType }) => transactionType === type)
      .reduce((sum, transaction) => sum + amountOf(transaction), 0);
  // Income before expense, the order in which the story's series is compared.
  return [sumOf('daramad'), sumOf('hazine')];
}

test('on any day there are eight stories and more, true and whole, and each leads somewhere', {
  timeout: 300_000,
}, async () => {
  const store = appStore();
  for (const time of days) {
    await family.wakeUpOn(time);
    const date = new Date(time).toISOString().slice(0, 10);
    await vi.waitFor(() => expect(told().length, date).toBeGreaterThanOrEqual(8), 10_000);
    const stories = told();

    for (const story of withSlides(stories)) {
      const texts = textsOf(story);
      // Comparing the list of bad texts with an empty one makes a failure print the texts
      // themselves.
      expect(
        texts.filter((text) => !text.trim() || /undefined|null|NaN|\[object/.test(text)),
        `${date} ${story.id}`,
      ).toEqual([]);
      expect(
        story.action === undefined || leadsSomewhere(story.action),
        `${date} ${story.id} ${story.action?.kind}`,
      ).toBe(true);
    }
    const dues = store.get(upcomingDuesProvider).dues.filter((due) => isNearDue(due, time));
    // Compares the order as well as the titles, so a due that is missing, extra or misplaced
    // fails.
    expect(stories.filter(({ topic }) => topic.startsWith('due.')).map(({ title }) => title)).toEqual(
      dues.map(({ title }) => title),
    );
    // Stories and books are both read afresh at each try, as either may still be loading.
    await vi.waitFor(() => {
      const week = told().find(({ topic }) => topic === 'week.story');
      // Towards its end the running week is told instead.
      if (week) expect(week.series, date).toEqual(bookedFrom(Date.parse(week.ref!)));
      else expect(told().map(({ topic }) => topic)).toContain('week.summary');
    }, 5000);

    store.set(localeControllerProvider, 'en');
    store.set(hideBalanceProvider, true);
    const hidden = told();
    // Both settings go back before anything is compared, so a failed expectation cannot leave them
    // changed for the next test.
    store.set(localeControllerProvider, 'fa');
    store.set(hideBalanceProvider, false);
    // Only an article is for who can read it.
    const idsOf = (list: typeof stories) => list.map(({ id }) => id).filter((id) => !id.startsWith('article:'));
    expect(idsOf(hidden)).toEqual(idsOf(stories));
    // Finds a digit with the currency word anywhere after it: "12,000 Toman" fails, "12 days"
    // passes.
    expect(
      withSlides(hidden)
        .flatMap(textsOf)
        .filter((text) => /\d.*(?:Toman|تومان)/.test(text)),
      date,
    ).toEqual([]);
  }
});

test('what was paid is gone at once, with the notification that spoke of it', async () => {
  const store = appStore();
  await family.wakeUpOn(days[0]!);
  const cheque = Chek.read({ id: crypto.randomUUID(), mablagh: '5000000', tarikhSarRasid: new Date().toISOString() });
  await collections.chek.create(cheque);
  const notice = { id: 'srv:1', title: 'چک', body: '', serverId: null, createdAt: new Date() };
  const payload = { kind: 'chek', id: cheque.id, dueDate: cheque.tarikhSarRasid };
  store.set(spotlightNoticesProvider, { ...notice, kind: 'chek.due', payload });
  // Looks for the cheque's own story and for the notification's, so the single 'due.chek' expected
  // below proves that the two are not told side by side.
  const about = () =>
    told()
      .filter(({ id }) => id.includes(cheque.id) || id === 'spot:srv:1')
      .map(({ topic }) => topic);
  await vi.waitFor(() => expect(about()).toEqual(['due.chek']));
  const tasks = () => store.get(todayTasksProvider).map(({ title }) => title);
  expect(tasks()).toContain('چک');
  await collections.chek.save({ ...cheque, tarafHesabName: 'دبستان نور' });
  // The school itself falls due on no day.
  await vi.waitFor(() => expect(tasks()).toContain('چک «دبستان نور»'));
  // The notice is never cleared here; its story must go because the cheque it points to is
  // settled.
  await collections.chek.save({ ...cheque, vaziat: 'vosul_shode' });
  await vi.waitFor(() => expect(about()).toEqual([]));
});

test('a debt is told once, by its name, however often it was announced', async () => {
  const store = appStore();
  await family.wakeUpOn(days[0]!);
  const debt = store.get(collections.talab.listProvider)!.find(({ no }) => no === 'bedehi')!;
  const name = contactName(debt.mokhatab!);
  const payload = { kind: 'talab', id: debt.id, dueDate: debt.sarResid };
  for (const [id, title] of [
    ['srv:2', `${name} فردا سررسید می‌شود`],
    ['srv:3', `${name} امروز سررسید می‌شود`],
  ] as const) {
    const notice = { id, title, body: '', serverId: null, createdAt: new Date(), kind: 'reminder.due', payload };
    store.set(spotlightNoticesProvider, notice);
  }
  const about = () => told().filter(({ id }) => id === 'spot:srv:2' || id === 'spot:srv:3');
  // Both notices are still in the list, each with the bare name in place of its announcement; the
  // shared dedupeKey checked next marks them as one debt.
  await vi.waitFor(() => expect(about().map(({ title }) => title)).toEqual([name, name]));
  expect(new Set(about().map(({ dedupeKey }) => dedupeKey)).size).toBe(1);
});

test('"All" on every card of home leads to a page', () => {
  const pages = registeredFeatures().flatMap(({ homeCards }) => homeCards?.flatMap(({ page }) => page ?? []) ?? []);
  // Makes sure that pages were found at all, as the check below would pass on an empty list.
  expect(pages).toContain('/app/dong');
  expect(pages.filter((page) => !leadsSomewhere({ label: '', kind: page }))).toEqual([]);
});

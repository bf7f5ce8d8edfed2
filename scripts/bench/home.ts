// Home with every card that there is.
import { findPersonByMobile } from '#server/people/people.ts';
import { placeEveryCard } from '../../e2e/every-card.ts';
import { fillInExpense } from '../../e2e/world.ts';
import { household, world } from './phones.ts';
import { once, type Reading, repeat } from './readings.ts';
import { open } from './starts.ts';

const rounds = 5;

const fullHome = once(async () => {
  const phone = await household();
  const { db, realtime } = (await world()).server;
  const { id: owner } = findPersonByMobile(db, phone.mobile)!;
  placeEveryCard(db, phone.mobile);
  await phone.page.goto('/app/home');
  realtime.tell(owner, 'notification.table', { tableName: 'home_layout_pref' });
  await phone.page.locator('[data-card=cashflow]').waitFor({ timeout: 60_000 });
  // Home remembers what stands on it.
  await phone.page.waitForTimeout(10_000);
  return phone;
});

/** Runs in the page: whatever is in sight is there, and no grey box keeps its place any more. */
function isFirstScreenWhole() {
  const isInSight = (element: Element) => {
    const { top, bottom, height } = element.getBoundingClientRect();
    return height > 0 && top < innerHeight && bottom > 0;
  };
  const shown = (selector: string) => [...document.querySelectorAll(selector)].filter(isInSight);
  return shown('main [data-card]').length > 1 && shown('main .skeleton-bar').length === 0;
}

export async function fullHomeTime() {
  const phone = await fullHome();
  return repeat(rounds, () => open(phone, '/app/home', isFirstScreenWhole));
}

/** Runs in the page, from before the change on: which cards are drawn anew, although they say what they said before. */
const redrawnForNothing = (milliseconds: number) =>
  new Promise<string[]>((resolve) => {
    const cards = [...document.querySelectorAll<HTMLElement>('main [data-card]')];
    const before = new Map(cards.map((card) => [card, card.innerHTML]));
    const touched = new Set<HTMLElement>();
    new MutationObserver((changes) => {
      for (const { target } of changes) {
        const card = cards.find((held) => held.contains(target));
        if (card) touched.add(card);
      }
    }).observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true });
    const name = (card: HTMLElement) => card.dataset.card!;
    setTimeout(
      () => resolve([...touched].filter((card) => card.innerHTML === before.get(card)).map(name)),
      milliseconds,
    );
  });

export async function expenseRedraws(): Promise<Reading> {
  const { page } = await fullHome();
  await page.goto('/app/home');
  await page.waitForTimeout(10_000);
  const form = await fillInExpense(page, 'bench', '1000');
  const redrawn = page.evaluate(redrawnForNothing, 3000);
  await form.getByRole('button', { name: 'ذخیره' }).click();
  const cards = await redrawn;
  return { value: cards.length, mainly: cards.join(', ') };
}

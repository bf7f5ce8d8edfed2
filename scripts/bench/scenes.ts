// What a painted scene costs while it moves: a frame is lost whenever the page is held up for longer than one lasts.
import type { SceneName } from '#core/ui/scenes/scenes.ts';
import { type Reading, repeat } from './readings.ts';
import { longestTask, withPage } from './tasks.ts';

/** Those of which most parts move. */
const heaviest: readonly SceneName[] = ['netWorth', 'duesHeat', 'dataGaps', 'rankUp', 'monthClose', 'coins'];

declare global {
  var movements: Animation[];
}

/** Runs in the page: from now on it knows what moves in its drawings, also when that is over. */
function noteMovements() {
  globalThis.movements = [];
  const { animate } = Element.prototype;
  Element.prototype.animate = function (...how) {
    const movement = animate.apply(this, how);
    if (this instanceof SVGElement) movements.push(movement);
    return movement;
  };
}

/** Both run in the page. A scene is painted and waits before it is seen; then it plays. */
async function holdAtStart() {
  globalThis.movements = movements.filter(({ effect }) => (effect as KeyframeEffect).target?.isConnected);
  for (const movement of movements) {
    movement.pause();
    movement.currentTime = 0;
  }
  await Promise.all(movements.map(({ ready }) => ready));
}
async function play() {
  for (const movement of movements) movement.play();
  await Promise.all(movements.map(({ finished }) => finished));
}

/** Of the heaviest scene, once it is painted. */
export const sceneTask = () =>
  withPage('catalogue.html', '/catalogue.html?only=moving-scene', async (page) => {
    await page.evaluate(noteMovements);
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    const readings: Reading[] = [];
    for (const name of heaviest) {
      await page.getByRole('button', { name, exact: true }).click();
      await page.waitForTimeout(2000);
      const { value, mainly } = await repeat(5, async () => {
        await page.evaluate(holdAtStart);
        return longestTask(page, () => page.evaluate(play));
      });
      readings.push({ value, mainly: `${name}: ${mainly}` });
    }
    return readings.toSorted((a, b) => b.value - a.value)[0]!;
  });

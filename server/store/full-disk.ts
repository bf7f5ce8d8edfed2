// A full disk ends nothing: the server goes on reading, and whoever wants to write something is told so. What the server
// notes by itself waits until there is room.
import { isDiskFull } from './database.ts';

const pause = 60_000;
let toldAt = Number.NEGATIVE_INFINITY;

/** Throws whatever has another cause. */
function waitForRoom(error: unknown) {
  if (!isDiskFull(error)) throw error;
  if (performance.now() - toldAt < pause) return;
  toldAt = performance.now();
  console.error('The disk is full. The server goes on reading and writes again once there is room.');
}

export function whereThereIsRoom(work: () => unknown) {
  try {
    work();
  } catch (error) {
    waitForRoom(error);
  }
}

/** What a timer or an event began has nobody who catches it. */
export const surviveFullDisk = () =>
  process.on('uncaughtException', (error) => {
    try {
      waitForRoom(error);
    } catch {
      console.error(error);
      process.exit(1);
    }
  });

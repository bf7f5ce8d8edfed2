// For parts of the app that come after the first screen: without the network on a first visit they come later.
import { isMissingCode, renewApp } from './missing-code.ts';

const tryAgainAfter = 5000;

export async function untilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      if (isMissingCode(error)) await renewApp();
      await new Promise((resolve) => setTimeout(resolve, tryAgainAfter));
    }
  }
}

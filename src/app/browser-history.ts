// The browser's back button. Its history holds one entry for each step back that the app can take, so that the button
// comes to us as long as there is somewhere to go, and leaves the app only after a second press at the end.
import { currentPageProvider, goToRoute, remainingSteps, stepBack, stepsChanged } from '#core/navigation/navigator.ts';
import { readLocation } from '#core/navigation/route.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

const leaveWithin = 2000;

interface Place {
  readonly index: number;
  readonly location: string;
}

const placeOf = (state: unknown): Place => (state as Place | null) ?? { index: 0, location: '' };

let index = 0;
/** The browser is on its way to an entry that we asked for. */
let travelling = false;
let leaving = false;
let waiting = false;

export function connectHistory() {
  index = placeOf(history.state).index;
  history.scrollRestoration = 'manual';
  addEventListener('popstate', (event) => arrive(placeOf(event.state)));
  stepsChanged.listen(adjustSoon);
  adjustSoon();
}

/** Waits for the whole change: a sheet that closes and the page that it leads to are one step. */
function adjustSoon() {
  if (waiting) return;
  waiting = true;
  setTimeout(() => {
    waiting = false;
    adjust();
  });
}

/** A link that led nowhere may be the address of another site, or none at all; the browser would refuse it. */
const addressOf = (location = '/') => (readLocation(location)?.protocol === 'http:' ? location : '/');

function adjust() {
  if (travelling) return;
  const location = addressOf(appStore().get(currentPageProvider)?.location);
  const asksBeforeLeaving = location.startsWith('/app') && !leaving;
  const wanted = remainingSteps() + (asksBeforeLeaving ? 1 : 0);
  if (index > wanted) {
    travelling = true;
    history.go(wanted - index);
    return;
  }
  while (index < wanted) history.pushState({ index: ++index, location } satisfies Place, '', location);
  history.replaceState({ index, location } satisfies Place, '', location);
}

function arrive(place: Place) {
  const steps = index - place.index;
  index = place.index;
  if (travelling) travelling = false;
  else if (steps > 0) goBackBy(steps);
  else if (steps < 0 && place.location) goToRoute(place.location);
  adjustSoon();
}

function goBackBy(steps: number) {
  for (let step = 0; step < steps; step++) {
    if (!stepBack()) return askToLeave();
  }
}

/** At the end of the way the next press leaves; the browser sees to that itself once no entry of ours is left. */
function askToLeave() {
  leaving = true;
  showToast({
    kind: 'info',
    icon: 'logout',
    title: tr('برای خروج یک بار دیگه «بازگشت» رو بزن', 'Press back again to exit', 'اضغط رجوع مرة أخرى للخروج'),
    duration: leaveWithin,
  });
  setTimeout(() => {
    leaving = false;
    adjustSoon();
  }, leaveWithin);
}

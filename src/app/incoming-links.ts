// Links that lead into the app from outside: the address it was opened at, and those that other apps hand over while it
// runs. What a signed-out person followed opens once they have signed in.
import { currentPageProvider, goToRoute, pageOpened } from '#core/navigation/navigator.ts';
import { linkOpened } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';

/** Where the browser was sent; a link of the app's own scheme comes as "/?link=…". */
export const startLink = () => new URLSearchParams(location.search).get('link') ?? location.pathname + location.search;

/** The first signed-in period begins at the link that opened the app, every later one at the entrance. */
export function firstLocation() {
  let asked: string | undefined = startLink();
  return () => {
    const first = asked ?? '/';
    asked = undefined;
    return first;
  };
}

export function followLinks() {
  openAfterSignIn(startLink());
  linkOpened.listen((link) => {
    goToRoute(link);
    openAfterSignIn(link);
  });
}

let forget = () => {};

function openAfterSignIn(link: string) {
  const isAtSignIn = appStore().get(currentPageProvider)?.route.name === 'login';
  if (!isAtSignIn || /^\/(?:auth\/.*)?$/.test(link)) return;
  forget();
  forget = pageOpened.listen(({ route }) => {
    if (route.name === 'login' || !appStore().get(signedInUserProvider)) return;
    forget();
    goToRoute(link);
  });
}

// Every open page, only the one on top in sight. The others stay as they were left: their place, their filters, what was
// typed; what they do while shown rests until they are shown again.
import { useAtomValue, useStore } from 'jotai';
import { Activity, type ReactNode, type UIEvent, useEffect, useRef, useState } from 'react';
import { bottomBarHiddenProvider, isBarHiddenAfter } from '#core/navigation/bottom-bar.ts';
import { currentPageProvider, pageStacksProvider } from '#core/navigation/navigator.ts';
import { PageScope, titleIdOf } from '#core/navigation/page.tsx';
import { allPages, type PageEntry } from '#core/navigation/page-stack.ts';
import { themeControllerProvider } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { beforePicture } from '#core/ui/pages/before-picture.ts';
import { takeLostFocus } from '#core/ui/pages/lost-focus.ts';
import { showWhole } from '#core/ui/pages/show-whole.ts';
import { Later } from './later.tsx';
import { PageContent } from './page-content.tsx';
import './pages.css';

export const bottomArea = () => import('./bottom-area.tsx');
const moodBackdrop = () => import('#core/ui/motion/mood-backdrop.tsx');
const storeCover = () => import('./store-cover.tsx');

export function OpenPages() {
  const stacks = useAtomValue(pageStacksProvider);
  const current = useAtomValue(currentPageProvider);
  const inShell = current !== undefined && !current.route.aboveShell;
  const isDark = useAtomValue(themeControllerProvider) === 'dark';
  const isSignedIn = useAtomValue(signedInUserProvider) !== undefined;
  return (
    <>
      {inShell && isDark && (
        <div className="absolute inset-0">
          {/* A mood shows only in the light theme. */}
          <Later load={moodBackdrop}>{({ MoodBackdrop }) => <MoodBackdrop mood={0} animate />}</Later>
        </div>
      )}
      {allPages(stacks).map((entry) => (
        <Activity key={entry.id} mode={entry === current ? 'visible' : 'hidden'}>
          <PageScope entry={entry}>
            <PageHost entry={entry}>
              <PageContent name={entry.route.name} />
            </PageHost>
          </PageScope>
        </Activity>
      ))}
      {isSignedIn && <Later load={bottomArea}>{({ BottomArea }) => <BottomArea />}</Later>}
      {isSignedIn && <Later load={storeCover}>{({ StoreCover }) => <StoreCover />}</Later>}
    </>
  );
}

function PageHost({ entry, children }: { entry: PageEntry; children: ReactNode }) {
  const [opening, setOpening] = useState(entry.route.aboveShell);
  const followScroll = useBarHiding();
  // A screen reader and the keyboard go on where the eyes do, unless the page has put them somewhere itself.
  useEffect(() => beforePicture(takeLostFocus), []);
  return (
    <main
      aria-labelledby={titleIdOf(entry)}
      tabIndex={-1}
      onFocus={showWhole}
      onScrollCapture={followScroll}
      onAnimationEnd={({ target, currentTarget }) => target === currentTarget && setOpening(false)}
      className={`group/page absolute isolate inset-0 scroll-pt-72 overflow-y-auto overscroll-contain outline-none ${
        entry.route.aboveShell
          ? 'scroll-pb-[calc(var(--kept-clear,0px)+1rem)] bg-background has-[~[data-page-action]]:pb-64'
          : 'scroll-pb-88 bg-background pb-safe-88 dark:bg-transparent'
      } ${opening ? 'animate-[page-opens_220ms_var(--ease-out-cubic)]' : ''}`}
    >
      {children}
      <FadingGround isAboveShell={entry.route.aboveShell} />
    </main>
  );
}

/**
 * Below the bar and the round button the page fades out, so that nothing is half covered: neither an amount of which one
 * would read another, nor a button that one would miss. It lies in the page, which scrolls under a finger there, too.
 */
const FadingGround = ({ isAboveShell }: { isAboveShell: boolean }) => (
  <div
    aria-hidden="true"
    // It begins in the padding of the page, so that at the end it lies below what was read last.
    className={`sticky -bottom-(--foot) z-10 mt-(--foot) -mb-(--foot) hidden h-0 flow-root group-has-[~[data-page-action]]/page:block ${
      isAboveShell ? '[--foot:--spacing(64)]' : '[--foot:calc(env(safe-area-inset-bottom)+--spacing(88))]'
    }`}
  >
    <div
      className={`capped-growth pointer-events-none absolute inset-x-0 bottom-0 bg-linear-to-t from-background from-[calc(100%-12px)] opacity-0 transition-opacity duration-220 group-has-[~[data-page-action]:not([data-away])]/page:pointer-events-auto group-has-[~[data-page-action]:not([data-away])]/page:opacity-100 ${
        isAboveShell ? 'h-78' : 'h-[calc(env(safe-area-inset-bottom)+--spacing(88))]'
      }`}
    />
  </div>
);

/** Reading on takes the bottom bar out of the way, looking back brings it again. */
function useBarHiding() {
  const store = useStore();
  const places = useRef(new WeakMap<Element, number>());
  return ({ target }: UIEvent) => {
    if (!(target instanceof Element)) return;
    const { scrollTop, scrollHeight, clientHeight } = target;
    const from = places.current.get(target) ?? 0;
    places.current.set(target, scrollTop);
    const hidden = store.get(bottomBarHiddenProvider);
    store.set(bottomBarHiddenProvider, isBarHiddenAfter(hidden, from, scrollTop, scrollHeight - clientHeight));
  };
}

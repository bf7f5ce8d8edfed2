// The pages that belong to the app itself and to no feature.
import { useAtomValue } from 'jotai';
import { matchRoute } from '#core/navigation/navigator.ts';
import { PageScope, usePage } from '#core/navigation/page.tsx';
import { openPage } from '#core/navigation/page-stack.ts';
import { areFeaturesHereProvider } from '#core/navigation/registered-features.ts';
import { readLocation } from '#core/navigation/route.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PageLoader, PulsingMark } from '#core/ui/pages/page-loader.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { PageContent } from './page-content.tsx';

/** Stands until it is known who is signed in. */
export function BootPage() {
  const t = useTexts();
  return (
    <div className="flex min-h-full flex-col items-center justify-center gap-24">
      <PulsingMark size={104} />
      <h1 className="text-title font-bold">{t('وارنو', 'VARNU', 'وارنو')}</h1>
    </div>
  );
}

export function RouteErrorPage() {
  const t = useTexts();
  const { location } = usePage();
  const areFeaturesHere = useAtomValue(areFeaturesHereProvider);
  // Until the features are here, an address below /app/ may still belong to one of them, so the
  // loader stands in for the error. Other addresses get the error at once, as no feature is waited
  // for there.
  if (location.startsWith('/app/') && !areFeaturesHere) return <PageLoader />;
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar padded showBack />
      <div className="flex grow flex-col items-center justify-center p-24 text-center">
        <Icon name="error_outline" size={56} className="text-danger" />
        <h1 className="mt-16 text-title">{t('خطایی رخ داد', 'Something went wrong', 'حدث خطأ ما')}</h1>
        <p className="mt-8 text-body wrap-anywhere">
          {t('چنین صفحه‌ای نیست:', 'There is no such page:', 'لا توجد صفحة كهذه:')} <bdi>{location}</bdi>
        </p>
      </div>
    </div>
  );
}

/** Shows another page in place while the location stays. */
export function OpenTargetPage() {
  const { query, extra } = usePage();
  const areFeaturesHere = useAtomValue(areFeaturesHereProvider);
  if (!areFeaturesHere) return <PageLoader />;
  // A missing `to` becomes an empty string, which fails the check for /app/ below and so ends on
  // NotFoundPage without being read as a location.
  const target = query.get('to')?.trim() ?? '';
  const url = target.startsWith('/app/') ? readLocation(target) : undefined;
  // The last match is taken just as mayOpen in redirect.ts takes it, so the page shown is the one
  // whose permission was asked.
  const match = url && matchRoute(url.pathname).at(-1);
  // A route without a page has nothing to show, and `shell-overlay` as its own target would put
  // this page inside itself again and again.
  if (!match?.route.hasPage || match.route.name === 'shell-overlay') return <NotFoundPage />;
  // The page inside gets a scope of its own, built from the target's match and location, while the
  // extra of this page is handed on to it.
  return (
    <PageScope entry={openPage(match, target, extra)}>
      <PageContent name={match.route.name} />
    </PageScope>
  );
}

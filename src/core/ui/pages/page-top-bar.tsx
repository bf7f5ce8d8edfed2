// The line at the top of a page: the way back, the title, the actions. It stays, and what scrolls below it fades out.
// Stands directly in the page, as its first part.
import type { ReactNode } from 'react';
import { words } from '#core/model/words.ts';
import { goBack, titleIdOf, useIsRootPage, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconLabelButton } from '../buttons/icon-label-button.tsx';
import { ErrorStateView, notFoundText } from '../messages/state-panels.tsx';
import { fitWords } from '../motion/fit-text.ts';
import { colorOf } from '../theme/palette.ts';
import { useDocumentTitle, useWindowName } from './document-title.ts';
import { HeaderActions, type ToolbarAction } from './header-actions.tsx';
import { PageLoader } from './page-loader.tsx';
import { useScrolled } from './scrolled.ts';
import { type TourMark, TourTarget } from './tour-target.tsx';

export interface PageTopBarProps {
  title?: ReactNode;
  /** Stands before the title. */
  titleBadge?: ReactNode;
  /** Replaces the way back. */
  leading?: ReactNode;
  trailing?: ReactNode;
  actions?: readonly ToolbarAction[];
  /** How many actions are shown before the rest moves behind one button. */
  maxVisibleActions?: number;
  /** Where the tour finds the actions. */
  tourKey?: TourMark;
  /** Without it pages that the bottom bar leads to have no way back, and all others have one. */
  showBack?: boolean;
  /** Where the way back leads when there is nothing to return to. */
  fallbackRoute?: string;
  /** Takes the side space of 16 that the page itself does not give. */
  padded?: boolean;
  /** Takes the place of the whole line, for a while. */
  instead?: ReactNode;
  /** Stays below the line. */
  children?: ReactNode;
}

export function PageTopBar({
  title,
  titleBadge,
  leading,
  trailing,
  actions = [],
  maxVisibleActions = 1,
  tourKey,
  showBack,
  fallbackRoute,
  padded = false,
  instead,
  children,
}: PageTopBarProps) {
  const isRoot = useIsRootPage();
  const titleId = titleIdOf(usePage());
  useDocumentTitle(titleId, title);
  const [watch, isScrolled] = useScrolled();
  const hasBack = showBack ?? !isRoot;
  return (
    <header ref={watch} className={`capped-growth sticky top-0 z-20 pt-safe-8 pb-8 ${padded ? 'px-16' : ''}`}>
      <FadingGround shown={isScrolled} padded={padded} />
      {instead}
      {/* Out of sight it still names the page, and its buttons keep their place. */}
      <div className={`flex min-h-44 items-center gap-8 ${instead ? 'hidden' : ''}`}>
        {leading ?? (hasBack && <BackButton fallbackRoute={fallbackRoute} />)}
        {titleBadge && <span className="flex shrink-0">{titleBadge}</span>}
        {title ? (
          <h1 className="min-w-0 grow page-title" id={titleId}>
            <span className="line-clamp-2" key={typeof title === 'string' ? title : undefined} ref={fitWords}>
              {title}
            </span>
          </h1>
        ) : (
          <span className="grow" />
        )}
        {trailing}
        {actions.length > 0 && (
          <TourTarget stepKey={tourKey}>
            <div className="-me-9 shrink-0">
              <HeaderActions actions={actions} maxVisible={maxVisibleActions} />
            </div>
          </TourTarget>
        )}
      </div>
      {children}
    </header>
  );
}

/** What lies under things that stay in place, once the page scrolls below them. */
const FadingGround = ({ shown, padded }: { shown: boolean; padded: boolean }) => (
  <div
    className={`pointer-events-none absolute top-0 -bottom-12 -z-1 bg-linear-to-b from-background from-[calc(100%-12px)] transition-opacity duration-160 ${padded ? 'inset-x-0' : '-inset-x-16'} ${shown ? '' : 'opacity-0'}`}
  />
);

/** Tabs or a period that stay in sight below the header. Its surroundings must be as long as what it belongs to. */
export function BelowHeader({ children }: { children: ReactNode }) {
  const [watch, isScrolled] = useScrolled();
  return (
    <div ref={watch} className="sticky top-[calc(env(safe-area-inset-top)+min(3.75rem,72px))] z-21">
      <FadingGround shown={isScrolled} padded={false} />
      {children}
    </div>
  );
}

export interface BackButtonProps {
  fallbackRoute?: string | undefined;
  color?: string;
}

export function BackButton({ fallbackRoute, color = colorOf('icon') }: BackButtonProps) {
  const t = useTexts();
  return (
    <IconLabelButton color={color} icon="arrow_back" label={t(...words.back)} onPress={() => goBack(fallbackRoute)} />
  );
}

export interface NotFoundPageProps {
  /** For the page of a record: whether it is still being looked up. */
  loading?: boolean;
  title?: string;
}

/** Stands in for a record's page while the record is looked up, and when there is none, or none any more. */
export function NotFoundPage({ loading, title }: NotFoundPageProps) {
  const t = useTexts();
  useWindowName(loading ? '' : (title ?? t(...notFoundText)));
  if (loading) return <PageLoader />;
  const isRecord = loading !== undefined;
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar title={title} showBack padded />
      <div className="grid grow place-items-center">
        <ErrorStateView
          kind="notFound"
          message={
            isRecord
              ? t(
                  'اینجا نیست؛ شاید از جای دیگری حذف شده باشد.',
                  'It isn’t here; it may have been deleted elsewhere.',
                  'غير موجود هنا؛ ربما حُذف من مكان آخر.',
                )
              : null
          }
        />
      </div>
    </div>
  );
}

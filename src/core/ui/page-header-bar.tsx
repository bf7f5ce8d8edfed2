// The header that floats over a scrolling page: the way back at one end, the actions at the other, and a search that
// takes the whole line. Its pieces get a ground of their own once the page has scrolled, and the filters in force show
// below it. Stands directly in the page, before what it floats over.
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { Input } from 'react-aria-components/Input';
import { SearchField } from 'react-aria-components/SearchField';
import { useIsRootPage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { fitFigure } from './fit-text.ts';
import { HeaderActions, type ToolbarAction } from './header-actions.tsx';
import { Icon } from './icon.tsx';
import { IconActionButton } from './icon-label-button.tsx';
import { fadingAway } from './leaving.ts';
import { BackButton } from './page-top-bar.tsx';
import { useScrolled } from './scrolled.ts';
import { TourTarget } from './tour-target.tsx';

export interface PageSearch {
  openSearch(): void;
  closeSearch(): void;
}

export interface PageHeaderBarProps {
  actions?: readonly ToolbarAction[];
  /** How many actions are shown before the rest moves behind one button; the search counts too. */
  maxVisibleActions?: number;
  /** With a hint the page can be searched. */
  searchHint?: string;
  onSearchChanged?: (text: string) => void;
  /** A search to start with. */
  initialQuery?: string;
  /** One for each filter in force. */
  filterLabels?: readonly string[];
  onClearFilters?: () => void;
  /** A small control that slides in beside the way back once the page has scrolled. */
  reveal?: ReactNode;
  showBack?: boolean;
  fallbackRoute?: string;
  /** Where the tour finds the actions. */
  tourKey?: string;
  /** Lets the page open and close the search. */
  ref?: Ref<PageSearch>;
}

export function PageHeaderBar({
  actions = [],
  maxVisibleActions = 1,
  searchHint,
  onSearchChanged,
  initialQuery = '',
  filterLabels = [],
  onClearFilters,
  reveal,
  showBack,
  fallbackRoute,
  tourKey,
  ref,
}: PageHeaderBarProps) {
  const isRoot = useIsRootPage();
  const hasBack = showBack ?? !isRoot;
  const [watch, isScrolled] = useScrolled();
  const [query, setQuery] = useState(initialQuery);
  const [isSearching, setSearching] = useState(!!searchHint && initialQuery.trim() !== '');
  const [opened, setOpened] = useState(false);
  const searchInput = useRef<HTMLInputElement>(null);

  const search = (text: string) => {
    setQuery(text);
    onSearchChanged?.(text);
  };
  const openSearch = () => {
    if (!searchHint) return;
    setOpened(true);
    setSearching(true);
    searchInput.current?.focus();
  };
  const closeSearch = () => {
    if (!isSearching) return;
    setSearching(false);
    search('');
  };
  useImperativeHandle(ref, () => ({ openSearch, closeSearch }));

  const all: readonly ToolbarAction[] = searchHint
    ? [{ icon: 'search', label: searchHint, onPress: openSearch }, ...actions]
    : actions;

  return (
    <div
      ref={watch}
      className="capped-growth pointer-events-none sticky top-[calc(env(safe-area-inset-top)+--spacing(8))] z-20 h-0 *:pointer-events-auto"
    >
      {isSearching ? (
        <SearchLine
          autoFocus={opened}
          hint={searchHint}
          input={searchInput}
          onChange={search}
          onClose={closeSearch}
          query={query}
        />
      ) : (
        <>
          <div
            ref={fadingAway}
            className="pointer-events-none! flex h-44 items-center justify-between *:pointer-events-auto"
          >
            {hasBack ? <BackButton fallbackRoute={fallbackRoute} /> : <span />}
            {reveal && (
              <div
                className={`mx-8 min-w-0 grow overflow-hidden transition-[opacity,translate] duration-220 ease-out-cubic ${isScrolled ? '' : 'pointer-events-none! -translate-y-[35%] opacity-0'}`}
                inert={!isScrolled}
              >
                <div ref={fitFigure}>{reveal}</div>
              </div>
            )}
            {all.length > 0 && (
              <TourTarget stepKey={tourKey}>
                <div className="relative -me-9 shrink-0">
                  <span
                    className={`absolute -inset-2 header-ground transition-opacity duration-220 ${isScrolled ? '' : 'opacity-0'}`}
                  />
                  <div className="relative">
                    <HeaderActions actions={all} maxVisible={maxVisibleActions} />
                  </div>
                </div>
              </TourTarget>
            )}
          </div>
          {filterLabels.length > 0 && (
            <div
              className={`flex justify-end pt-8 transition-opacity duration-220 ${isScrolled ? '' : 'pointer-events-none! opacity-0'}`}
              inert={!isScrolled}
            >
              <HeaderFilterChips labels={filterLabels} onClear={onClearFilters} />
            </div>
          )}
        </>
      )}
    </div>
  );
}

interface SearchLineProps {
  hint: string | undefined;
  query: string;
  onChange: (query: string) => void;
  onClose: () => void;
  autoFocus: boolean;
  input: Ref<HTMLInputElement>;
}

function SearchLine({ hint, query, onChange, onClose, autoFocus, input }: SearchLineProps) {
  const t = useTexts();
  return (
    <SearchField
      ref={fadingAway}
      aria-label={hint}
      value={query}
      onChange={onChange}
      onKeyDown={(event) => event.key === 'Escape' && onClose()}
      autoFocus={autoFocus}
      className="pointer-events-auto flex h-44 animate-appear items-center gap-8 header-ground ps-11 pe-2"
    >
      <Icon name="search" size={22} className="text-icon-muted" />
      <Input
        ref={input}
        enterKeyHint="search"
        placeholder={hint}
        className="min-w-0 grow bg-transparent text-body outline-none placeholder:text-text-muted [&::-webkit-search-cancel-button]:hidden"
      />
      <IconActionButton icon="close" label={t('بستن', 'Close', 'إغلاق')} onPress={onClose} />
    </SearchField>
  );
}

const shownFilters = 2;

/** The filters in force: the first two by name, the number of the others, and a way to be rid of them all. */
export function HeaderFilterChips({ labels, onClear }: { labels: readonly string[]; onClear?: () => void }) {
  const t = useTexts();
  const others = labels.length - shownFilters;
  const chip =
    'flex items-center gap-3 header-ground border-current/35 px-9 py-4 text-label-small font-bold shadow-none';
  return (
    <div className="flex flex-wrap justify-end gap-6">
      {labels.slice(0, shownFilters).map((label, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two filters may have one name
        <span key={index} className={`${chip} text-primary`}>
          {label}
        </span>
      ))}
      {others > 0 && <bdi className={`${chip} text-primary`}>+{others}</bdi>}
      {onClear && (
        <Button onPress={onClear} className={`${chip} text-danger`}>
          <Icon name="close" size={13} />
          {t('پاک کردن', 'Clear', 'مسح')}
        </Button>
      )}
    </div>
  );
}

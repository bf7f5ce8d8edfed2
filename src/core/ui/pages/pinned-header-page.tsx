// The layout of long pages that can be searched: their header stays, takes a search in its place, and names the filters
// in force.
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Input } from 'react-aria-components/Input';
import { SearchField } from 'react-aria-components/SearchField';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '../buttons/icon-label-button.tsx';
import { type SearchTyping, useSearchTyping } from '../fields/search-typing.ts';
import { Icon } from '../icons/icon.tsx';
import type { ToolbarAction } from './header-actions.tsx';
import { HeaderFilterChips } from './header-filter-chips.tsx';
import { PageTopBar, type PageTopBarProps } from './page-top-bar.tsx';

/**
 * What a page can do through `ref`. Opening has no effect without a `searchHint`, and closing has
 * none while no search is open.
 */
export interface PageSearch {
  openSearch(): void;
  closeSearch(): void;
}

/**
 * `padded` and `instead` are left out because this layout gives the side space itself and puts the
 * search line in `instead`.
 */
export interface AppPinnedHeaderPageProps extends Omit<PageTopBarProps, 'padded' | 'instead'> {
  /** Stands under the header and scrolls away with the page. */
  subHeader?: ReactNode;
  /** With a hint the page can be searched. */
  searchHint?: string;
  onSearchChanged?: (text: string) => void;
  /** The search follows each letter. */
  isShort?: boolean;
  /** One for each filter in force. */
  filterLabels?: readonly string[];
  onClearFilters?: () => void;
  /** Lets the page open and close the search. */
  ref?: Ref<PageSearch>;
}

export function AppPinnedHeaderPage({
  subHeader,
  searchHint,
  onSearchChanged,
  isShort,
  filterLabels = [],
  onClearFilters,
  actions = [],
  ref,
  children,
  ...header
}: AppPinnedHeaderPageProps) {
  const [query, setQuery] = useState('');
  const [isSearching, setSearching] = useState(false);
  const [opened, setOpened] = useState(false);
  const searchInput = useRef<HTMLInputElement>(null);
  // What had the focus when the search was opened, mostly the button that was pressed.
  const opener = useRef<HTMLElement>(null);
  // Who closes the search goes on where it was opened.
  useEffect(() => {
    // Has to wait for the effect: during the search the line with the buttons is hidden and cannot
    // take the focus. Once the search field is gone the focus falls to the body, and only then is
    // it moved, so a focus that already went elsewhere stays there. On the first render there is
    // no opener and nothing happens.
    if (!isSearching && document.activeElement === document.body) opener.current?.focus({ preventScroll: true });
  }, [isSearching]);

  // Keeps the text here for `useSearchTyping` and tells the page about it in the same step.
  const search = (text: string) => {
    setQuery(text);
    onSearchChanged?.(text);
  };
  const typing = useSearchTyping(query, search, isShort);
  // On the first opening the field does not exist yet, so the `focus` call at the end finds
  // nothing and `autoFocus` does the work. With the search already open, that call brings the
  // focus back to the field.
  const openSearch = () => {
    if (!searchHint) return;
    opener.current = document.activeElement as HTMLElement;
    setOpened(true);
    setSearching(true);
    searchInput.current?.focus();
  };
  // Emptying the text as well keeps the page from staying filtered by words that are no longer in
  // sight. The early return means that a call without an open search does not touch the query.
  const closeSearch = () => {
    if (!isSearching) return;
    setSearching(false);
    typing.type('');
  };
  // Has no dependency list on purpose of freshness: the handle is renewed with each render, so its
  // functions see the current `searchHint` and `isSearching`. With an empty list `closeSearch`
  // would see false for good and return at once.
  useImperativeHandle(ref, () => ({ openSearch, closeSearch }));

  // Without a hint there is no search button either, in keeping with the check in `openSearch`.
  // Otherwise it is placed before the page's own actions.
  const searchAction: readonly ToolbarAction[] = searchHint
    ? [{ icon: 'search', label: searchHint, onPress: openSearch }]
    : [];
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar
        {...header}
        actions={[...searchAction, ...actions]}
        instead={
          isSearching && (
            <SearchLine
              autoFocus={opened}
              hint={searchHint}
              input={searchInput}
              onClose={closeSearch}
              typing={typing}
            />
          )
        }
      >
        {filterLabels.length > 0 && (
          <div className="pt-8">
            <HeaderFilterChips labels={filterLabels} onClear={onClearFilters} />
          </div>
        )}
      </PageTopBar>
      {subHeader}
      {children}
    </div>
  );
}

interface SearchLineProps {
  hint: string | undefined;
  typing: SearchTyping;
  onClose: () => void;
  autoFocus: boolean;
  input: Ref<HTMLInputElement>;
}

/**
 * Holds no text of its own: the field shows `typing.text` and hands each change to `typing.type`.
 * Escape and the close button both end in `onClose`; the browser's own clear button is hidden so
 * that there are not two.
 */
function SearchLine({ hint, typing, onClose, autoFocus, input }: SearchLineProps) {
  const t = useTexts();
  return (
    <SearchField
      aria-label={hint}
      value={typing.text}
      onChange={typing.type}
      onKeyDown={(event) => event.key === 'Escape' && onClose()}
      autoFocus={autoFocus}
      className="flex h-44 animate-appear items-center gap-8 rounded-full border border-field-line bg-surface ps-11 pe-2 focus-within:border-2 focus-within:border-primary-deep"
    >
      <Icon name="search" size={22} className="text-icon-muted" />
      <Input
        ref={input}
        enterKeyHint="search"
        placeholder={hint}
        className="min-w-0 grow bg-transparent text-body outline-none placeholder:text-text-muted [&::-webkit-search-cancel-button]:hidden"
      />
      <IconActionButton icon="close" label={t(...words.close)} onPress={onClose} />
    </SearchField>
  );
}

/*
 * Shows the list components with made-up rows: one read page by page, one built in steps from
 * memory, and some that are cut short until more is asked for. The paged sample runs through the
 * real controller with a fetcher that waits and can be made to fail. The long ones sit in boxes of
 * fixed height that scroll by themselves.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ChoiceChip } from '../fields/choice-chip.tsx';
import { EmptyNotice } from '../messages/state-panels.tsx';
import { IncrementalListView } from './incremental-list-view.tsx';
import type { PageFetcher } from './paged-list.ts';
import { PagedListView, usePagedList } from './paged-list-view.tsx';
import { ShowMoreList, ShowMoreWrap, SteppedList } from './show-more.tsx';

const row = (item: string) => (
  <button className="block w-full border-b border-border py-16 text-start" type="button">
    {item}
  </button>
);

const slowPages =
  (failing: boolean): PageFetcher<string> =>
  async (page, pageSize) => {
    // Long enough for the placeholder and the spinner to be seen.
    await new Promise((done) => setTimeout(done, 600));
    // The first page still succeeds, so the rows stay and the retry button appears below them; a
    // failure without rows would fill the whole view instead.
    if (failing && page > 1) return { ok: false, error: 'sample' };
    // Pages count from 1: page 2 with 5 rows gives "6" to "10".
    const items = Array.from({ length: pageSize }, (_, index) => `${(page - 1) * pageSize + index + 1}`);
    return { ok: true, value: { items, lastPage: 4, total: 40 } };
  };

export const Paged = () => {
  const t = useTexts();
  const [failing, setFailing] = useState(true);
  // The key turns from "true" to "false" with the button, which makes the list read anew with the
  // other fetcher.
  const list = usePagedList(slowPages(failing), `${failing}`, 5);
  return (
    <div className="h-400 overflow-y-auto">
      <PagedListView
        controller={list}
        emptyView={<EmptyNotice title={t('چیزی نیست', 'Nothing here', 'لا شيء')} />}
        header={<AppButton label="failing / working" onPress={() => setFailing(!failing)} size="sm" variant="light" />}
        itemBuilder={row}
        onRefresh={list.refresh}
      />
    </div>
  );
};

const thousand = Array.from({ length: 1000 }, (_, index) => `${index + 1}`);

/**
 * Starts with the default 20 rows; `LoadAhead` adds 20 more whenever the end comes near.
 */
export const Incremental = () => (
  <div className="h-400 overflow-y-auto">
    <IncrementalListView itemBuilder={row} items={thousand} />
  </div>
);

/**
 * The names are React keys and also tell which chip is chosen, so they must differ.
 */
const foods = ['نان', 'برنج', 'میوه', 'گوشت', 'لبنیات', 'ادویه', 'چای', 'شیرینی', 'آجیل', 'نوشیدنی'];

/** Chips that are chosen stay in sight, wherever they stand. */
export const ShortenedChips = () => {
  // The seventh food, beyond the four that are shown collapsed, so `alwaysVisible` matters from
  // the start.
  const [chosen, setChosen] = useState('چای');
  return (
    <ShowMoreWrap
      alwaysVisible={(food) => food === chosen}
      collapsedCount={4}
      itemBuilder={(food) => (
        <ChoiceChip key={food} label={food} onPress={() => setChosen(food)} selected={food === chosen} />
      )}
      items={foods}
    />
  );
};

export const ShortenedRows = () => (
  <div className="flex flex-col gap-16">
    <ShowMoreList collapsedCount={2}>
      {foods.map((food) => (
        <p key={food}>{food}</p>
      ))}
    </ShowMoreList>
    <SteppedList
      collapsedCount={2}
      itemBuilder={(index) => <p key={index}>{foods[index]}</p>}
      itemCount={foods.length}
      moreStep={5}
    />
  </div>
);

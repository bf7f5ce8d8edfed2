// What the server proposes: for now, for the week and the month, and about the market.

import { useAtomValue } from 'jotai';
import { useEffect, useId, useState } from 'react';
import { askAssistant } from '#core/live/ask-assistant.ts';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { localizedDigits } from '#core/model/format.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import { memberOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useServerText } from '#core/money/index.ts';
import { openAppLink, openKind } from '#core/navigation/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { LoadAhead } from '#core/ui/lists/load-ahead.tsx';
import { MoreIsComing } from '#core/ui/lists/paged-list-view.tsx';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import type { FeedEntry, Suggestion } from '../logic/suggestion.ts';
import {
  askForSuggestions,
  feedProvider,
  type Looked,
  loadMore,
  lookedProvider,
  openFeed,
  retryFeed,
} from '../store/feed.ts';
import { MarketBriefCard } from './market-brief-card.tsx';

/**
 * Each tab is a test on an entry, applied to the pages loaded so far. The tests do not exclude
 * each other: an open entry with surface "now" whose id starts with "asset." passes two of them.
 */
const tabs = {
  // Only this tab looks at the status; the others keep entries that were done, dismissed or
  // expired.
  now: ({ status, suggestion: { surface } }: FeedEntry) => status === 'open' && surface === 'now',
  periodic: ({ suggestion: { surface } }: FeedEntry) => surface === 'story.week' || surface === 'story.month',
  assets: ({ suggestion: { id } }: FeedEntry) => id.startsWith('asset.'),
};
type Tab = keyof typeof tabs;

/**
 * What was found beyond these stays in the ordinary list below, since only the entries told are
 * taken out of it.
 */
const mostTold = 3;

/** The best of what the server found when it was asked to look. */
const toldOf = (answer: Looked | null, entries: readonly FeedEntry[] = []): readonly FeedEntry[] =>
  (answer?.found ?? [])
    .flatMap((ref) => entries.find(({ suggestion }) => suggestion.ref === ref) ?? [])
    .slice(0, mostTold);

/**
 * Shows one tab of the feed at a time. The tab only filters what the store holds; switching it
 * asks the server for something only when the new tab is empty and older pages remain.
 */
export function SuggestionFeed() {
  const t = useTexts();
  const { entries, nextCursor, isLoading, error } = useAtomValue(feedProvider);
  const [tab, setTab] = useState<Tab>('now');
  // openFeed returns the function that ends its listening, which React calls when the screen goes.
  // The empty list keeps it to one opening per mount, not one per render.
  useEffect(openFeed, []);
  const answer = useAtomValue(lookedProvider);
  // Holds the very objects found in entries, so the has() below can compare by identity. These are
  // already shown as the answer to the question and would otherwise appear twice.
  const told = new Set(toldOf(answer, entries));
  const shown = entries?.filter((entry) => tabs[tab](entry) && !told.has(entry)) ?? [];
  // Empty for now, but not yet known to be empty: there are older pages to look through.
  const isSearching = shown.length === 0 && nextCursor !== null;
  // What belongs here may lie further back: an empty tab reads on until it has a row.
  useEffect(() => {
    // Each finished load flips isLoading, which runs this again until a row turns up or the cursor
    // is null. Without the check for an error, a failing request would be repeated without end;
    // after a failure it waits for a retry.
    if (isSearching && !isLoading && !error) void loadMore();
  }, [isSearching, isLoading, error]);
  // With no rows, either the error, the skeleton or the empty notice shows, never two of them. An
  // error with rows on screen leaves the rows alone. The assets tab shows just the first matching
  // entry, as a brief, so it has no use for loading ahead once it has one.
  return (
    <section className="flex flex-col gap-14">
      <BelowHeader>
        <SegmentedFilter
          expand={false}
          onChanged={setTab}
          segments={[
            { key: 'now', label: t('الان', 'Now', 'الآن') },
            { key: 'periodic', label: t('هفتگی و ماهانه', 'Weekly & monthly', 'أسبوعي وشهري') },
            { key: 'assets', label: t('دارایی', 'Assets', 'الأصول') },
          ]}
          selectedKey={tab}
        />
      </BelowHeader>
      {error && shown.length === 0 && (
        <ErrorStateView message={errorMessageOf(t, error)} onRetry={() => void retryFeed()} />
      )}
      {!error && (!entries || isSearching) && <LoadingSkeleton blocks={1} padding="none" />}
      {entries && !error && !isSearching && shown.length === 0 && <NothingThere hasTold={answer !== null} tab={tab} />}
      {tab === 'assets' ? (
        shown[0] && <MarketBriefCard payload={shown[0].suggestion.payload} />
      ) : (
        <Entries shown={shown} />
      )}
      {tab !== 'assets' && shown.length > 0 && nextCursor && (
        <>
          {isLoading && <MoreIsComing />}
          <LoadAhead count={entries?.length ?? 0} distance={400} onReach={() => void loadMore()} />
        </>
      )}
    </section>
  );
}

/**
 * hasTold means that the server has answered a request to look, even if it found nothing. The
 * title then speaks of other suggestions, so as not to contradict the cards above.
 */
function NothingThere({ tab, hasTold }: { tab: Tab; hasTold: boolean }) {
  const t = useTexts();
  const titles = {
    now: hasTold
      ? t('پیشنهاد دیگری نیست.', 'No other suggestions.', 'لا اقتراحات أخرى.')
      : t('الان چیزی نیست؛ همه‌چیز خوب است 👌', 'Nothing right now; all good 👌', 'لا شيء الآن؛ كل شيء جيد 👌'),
    periodic: t('هنوز پیشنهادی ثبت نشده.', 'No suggestions yet.', 'لا توجد اقتراحات بعد.'),
    assets: t('هنوز پیشنهادِ دارایی نداریم', 'No asset suggestion yet', 'لا يوجد اقتراح أصول بعد'),
  };
  // False on the other tabs; the spread below then adds no message at all.
  const message =
    tab === 'assets' &&
    t(
      'با زدنِ «الان چه پیشنهادی داری؟» اگر بازار حرفی برای گفتن داشته باشد، همین‌جا سه سبد می‌بینی.',
      'Tap “What do you suggest right now?”; if the market has something to say, you’ll see three baskets here.',
      'بالضغط على «ماذا تقترح الآن؟» إذا كان للسوق ما يقوله، سترى هنا ثلاث سلال.',
    );
  return <EmptyNotice title={titles[tab]} {...(message && { message })} />;
}

/** "What do you suggest right now?", and the answer: the best of it, or that there is nothing. */
export function AskNow() {
  const t = useTexts();
  const language = useLanguage();
  const [isBusy, setBusy] = useState(false);
  const answer = useAtomValue(lookedProvider);
  // The answer holds only refs, so the entries come from the feed. This is why askForSuggestions
  // refreshes the feed before it stores the answer: the refs are then looked up among fresh
  // entries.
  const told = toldOf(answer, useAtomValue(feedProvider).entries);
  // Null until there is an answer; the text that uses it is shown only with one.
  const time = answer && localizedDigits(timeOfDay(answer.at), language);
  // A failed request leaves the stored answer as it was, so earlier cards stay in place under the
  // toast.
  const ask = async () => {
    setBusy(true);
    const result = await askForSuggestions();
    setBusy(false);
    if (!result.ok) showToast({ kind: 'danger', title: errorMessageOf(t, result.error) });
  };
  return (
    <section className="flex flex-col gap-14">
      <AppButton
        fullWidth
        icon="auto_awesome"
        label={t('الان چه پیشنهادی داری؟', 'What do you suggest right now?', 'ماذا تقترح الآن؟')}
        loading={isBusy}
        onPress={() => void ask()}
        size="lg"
      />
      <div aria-live="polite" className="flex flex-col gap-10 empty:hidden">
        {told.map((entry) => (
          <EntryCard entry={entry} key={entry.suggestion.ref} />
        ))}
        {answer && told.length === 0 && (
          <EmptyNotice
            message={t(`ساعت ${time} بررسی شد`, `Checked at ${time}`, `فُحص في الساعة ${time}`)}
            title={t(
              'الان چیزی نیست؛ همه‌چیز خوب است 👌',
              'Nothing right now; all good 👌',
              'لا شيء الآن؛ كل شيء جيد 👌',
            )}
          />
        )}
      </div>
    </section>
  );
}

/**
 * Puts a heading over each run of entries from the same day. It compares neighbours only, so it
 * counts on the entries of one day lying together.
 */
function Entries({ shown }: { shown: readonly FeedEntry[] }) {
  const dayText = useDayText();
  return shown.map((entry, index) => {
    const before = shown[index - 1];
    // The first row has no neighbour before it and always gets a heading. Rows on days 10, 10 and
    // 9 get headings at the first and the third.
    const isFirstOfDay = !before || dayNumber(before.at) !== dayNumber(entry.at);
    return (
      <div className="flex flex-col gap-8" key={entry.suggestion.ref || index}>
        {isFirstOfDay && <GroupHeading>{dayText(entry.at)}</GroupHeading>}
        <EntryCard entry={entry} />
      </div>
    );
  });
}

/**
 * By the domain of the entry; one that is not listed gets the general tips icon.
 */
const icons: Readonly<Record<string, IconName>> = {
  budget: 'savings',
  daraei: 'pie_chart_outline',
  asset: 'pie_chart_outline',
  hadaf: 'flag',
  aghsat: 'event_repeat',
  dong: 'groups',
  tx: 'receipt_long',
  transaction: 'receipt_long',
  hoshdar: 'add_alert',
};

/**
 * "open" is left out on purpose of the lookup: an entry with no chip here shows its button
 * instead.
 */
const statuses: Readonly<Record<string, readonly [variant: AppBadgeVariant, name: TextTriple]>> = {
  done: ['success', ['انجام شد', 'Done', 'تم']],
  dismissed: ['neutral', ['رد شد', 'Dismissed', 'مرفوض']],
  expired: ['neutral', ['منقضی', 'Expired', 'منتهي']],
};

/**
 * Tries the targets in order: a card in the payload opens its sheet, otherwise the route is
 * opened, and only if that does not work is the question put to the assistant. With none of them,
 * the tap is just recorded.
 */
function follow({ id, ref, kind, title, route, question, payload }: Suggestion) {
  trackEvent('action_tapped', { id, ref, klass: kind, surface: 'pull' });
  const card = textOf(payload.card);
  if (card) openKind('sheet:c2c', card);
  else if (!openAppLink(route) && question) askAssistant({ scope: 'notification', label: title, question });
}

/**
 * Pressing the card explains the suggestion, while its button acts on it at once. The explanation
 * offers the same action as its next step, so both ways go through follow.
 */
function EntryCard({ entry: { suggestion, domain, status } }: { entry: FeedEntry }) {
  const t = useTexts();
  const read = useServerText();
  const mayAsk = useAtomValue(isAssistantOfferedProvider);
  // Ties the button to the headline it acts on; the id must differ per card, since many stand on
  // one page.
  const titleId = useId();
  const { title, body, label, reason, question } = suggestion;
  // Found only for an entry that is over, which then gets a chip and no button.
  const known = memberOf<(typeof statuses)[string]>(statuses, status);
  // Reason, next step and asking are each left out when there is nothing to fill them, so the
  // explanation may be no more than the text.
  const explain = () =>
    void showExplanation(
      {
        text: read(body || title),
        tone: 'neutral',
        rows: reason ? [{ label: t('چرا؟', 'Why?', 'لماذا؟'), value: read(reason) }] : [],
      },
      {
        title: t('چرا این پیشنهاد؟', 'Why this suggestion?', 'لماذا هذا الاقتراح؟'),
        ...(label && { step: { label: read(label), icon: 'chevron_right', onPress: () => follow(suggestion) } }),
        ...(mayAsk && {
          // Without a question of its own, the suggestion is asked about by its title.
          onAsk: () => askAssistant({ scope: 'notification', label: title, question: question ?? title }),
        }),
      },
    );
  return (
    <AppCard onPress={explain} padding="p-14">
      <div className="flex gap-12">
        <IconTile icon={icons[domain] ?? 'tips_and_updates'} size={36} />
        <div className="flex whole-words flex-col items-start gap-6">
          <b className="line-clamp-4 leading-[1.6]" id={titleId}>
            {read(title)}
          </b>
          {body && <p className="line-clamp-4 text-body-small text-text-secondary">{read(body)}</p>}
          {known && <StatusChip label={t(...known[1])} variant={known[0]} />}
          {!known && label && (
            <ActsOn value={titleId}>
              <AppButton label={read(label)} onPress={() => follow(suggestion)} size="sm" variant="light" />
            </ActsOn>
          )}
        </div>
      </div>
    </AppCard>
  );
}

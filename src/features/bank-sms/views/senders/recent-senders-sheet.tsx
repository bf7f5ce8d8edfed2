// Whoever wrote to this phone lately, to choose a bank's number without typing it.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { NoneFound, SearchBox } from '#core/ui/fields/search-box.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { ReadingGate } from '../access/reading-gate.tsx';
import { noneFoundText } from '../texts.ts';
import { RecentSenderRow } from './recent-sender-row.tsx';
import { useRecentSenders } from './use-recent-senders.ts';

/**
 * Lists recent senders behind the reading gate, narrows them by a search text and closes the sheet
 * with the address of the pressed one. That address is what pickSenderFromMessages hands to its
 * caller.
 */
export function RecentSendersSheet() {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('انتخاب سرشماره از پیامک‌ها', 'Pick sender from messages', 'اختيار المرسل من الرسائل')}>
      <ReadingGate>
        <RecentSenders />
      </ReadingGate>
    </AppSheetFrame>
  );
}

function RecentSenders() {
  const t = useTexts();
  const close = useCloseSheet();
  // This list can be replaced once the earlier messages have arrived, so the filter below runs on
  // every render instead of being stored.
  const senders = useRecentSenders();
  const [query, setQuery] = useState('');
  const wanted = query.trim().toLowerCase();
  // An empty query matches every sender, since any string includes the empty one. The line break
  // keeps the two parts apart: address "AB" with preview "CD" is not found by "bc".
  const shown = senders.filter(({ address, preview }) => `${address}\n${preview}`.toLowerCase().includes(wanted));
  return (
    <div className="flex flex-col gap-12">
      <SearchBox
        hint={t('جست‌وجو در پیامک‌ها', 'Search messages', 'البحث في الرسائل')}
        onChanged={setQuery}
        value={query}
      />
      <ul className="flex flex-col gap-8">
        {shown.map((sender) => (
          <li key={sender.address}>
            <RecentSenderRow onPress={() => close(sender.address)} sender={sender} />
          </li>
        ))}
      </ul>
      {shown.length === 0 && <NoneFound text={noneFoundText(t)} />}
    </div>
  );
}

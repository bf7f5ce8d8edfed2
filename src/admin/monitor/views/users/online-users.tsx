/*
 * Shows who is in the app at this moment, read from the live state instead of a report, so it
 * redraws when that state changes. Once there are more than a few users a search box appears and
 * narrows the rows by name; the name and the query go through the same normalizing before they are
 * compared.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { usersText } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { UserRow } from './user-row.tsx';

/** With more of them one looks for a name. */
const fewUsers = 6;

export function OnlineUsersCard() {
  const writing = useWriting();
  const { t } = writing;
  // Expects the live state to hold a status already; whoever renders this card has to wait for the
  // first one, or reading `users` throws.
  const { users, presence } = useAtomValue(liveProvider).status!;
  const [query, setQuery] = useState('');
  // With six users or fewer the box is hidden, so a query typed earlier is ignored and can't hide
  // people without a way to clear it. An empty text is part of every name, so everybody is shown.
  const wanted = users.length > fewUsers ? normalizeForSearch(query) : '';
  // Those with the most sessions come first, which puts people on several devices at the top. The
  // sort works on a copy and leaves the shared live state as it is.
  const shown = users
    .filter(({ name }) => normalizeForSearch(name).includes(wanted))
    .toSorted((a, b) => b.sessions - a.sessions);
  // The pill takes its count from `presence` and not from the length of `users`, so the two need
  // not agree.
  const count = presence.onlineUsers;
  return (
    <TitledCard
      accentIcon
      icon="podcasts"
      subtitle={t('همین حالا داخل برنامه‌اند', 'In the app right now', 'داخل التطبيق الآن')}
      title={t('حضور زنده', 'Here now', 'الحاضرون الآن')}
      trailing={<TonePill tone={count > 0 ? 'success' : 'textMuted'}>{usersText(count, writing)}</TonePill>}
    >
      {users.length > fewUsers && (
        <SearchBox hint={t('جست‌وجوی کاربر…', 'Search users…', 'البحث عن مستخدم…')} onChanged={setQuery} value={query} />
      )}
      {users.length === 0 ? (
        <EmptyNotice
          message={t(
            'هر کس وارد برنامه شود، همین‌جا می‌آید.',
            'Whoever opens the app comes up here.',
            'كل من يفتح التطبيق يظهر هنا.',
          )}
          title={t('کسی آنلاین نیست', 'Nobody is online', 'لا أحد متصل')}
        />
      ) : shown.length === 0 ? (
        <EmptyNotice title={t('کسی با این نام آنلاین نیست', 'Nobody online has this name', 'لا أحد متصل بهذا الاسم')} />
      ) : (
        <ShowMoreList collapsedCount={fewUsers}>
          {shown.map(({ userId, name, client, sessions }) => (
            <UserRow
              client={client}
              key={userId}
              name={name}
              trailing={
                sessions > 1 && (
                  <TonePill tone="warning">
                    {t(`${sessions} دستگاه`, `${sessions} devices`, `الأجهزة: ${sessions}`)}
                  </TonePill>
                )
              }
              userId={userId}
            />
          ))}
        </ShowMoreList>
      )}
    </TitledCard>
  );
}

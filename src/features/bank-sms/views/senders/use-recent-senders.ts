// Who wrote to this phone lately. Right after the person allowed it, the earlier messages are still on their way.
import { useEffect, useState } from 'react';
import { earlierMessages } from '../../store/access.ts';
import { recentSenders } from '../../store/sender-check.ts';

export function useRecentSenders() {
  const [senders, setSenders] = useState(recentSenders);
  useEffect(() => void earlierMessages().then(() => setSenders(recentSenders())), []);
  return senders;
}

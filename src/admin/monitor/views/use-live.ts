// The server as it is now, for whoever looks at the monitor; what is urgent is said at once.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { now } from '#core/platform/phone.ts';
import { tr } from '#core/state/language.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { verdictOf } from '../logic/verdict.ts';
import { followServer, type LiveNews, lineProvider, liveProvider } from '../store/live.ts';
import { useWriting } from './writing.ts';

const duration = 3600;

export const liveNews: LiveNews = {
  // Takes for granted that at least one alert comes in: the first gives the title and the rest are
  // only counted. Three alerts show the first one's message and “2 more critical alerts” after the
  // dot.
  onCritical([first, ...others]) {
    // Within this handler `now` is a text and hides the imported clock function of the same name.
    const now = tr('همین حالا بحرانی شد', 'Critical since this moment', 'أصبح حرجًا الآن');
    const count = others.length;
    const more = tr(`${count} هشدار بحرانی دیگر`, `${count} more critical alerts`, `${count} تنبيهات حرجة أخرى`);
    tick('heavy');
    showToastInTurn({
      kind: 'danger',
      title: first!.message,
      subtitle: count > 0 ? `${now} • ${more}` : now,
      duration,
    });
  },
  // Unlike the critical handler this one accepts an empty list and then does nothing. Only the
  // status 'regressed' gets the wording for a return; any other reads as new.
  onTroubles([first, ...others]) {
    if (!first) return;
    const { title, status } = first;
    const count = others.length;
    tick('medium');
    showToastInTurn({
      kind: 'danger',
      title:
        status === 'regressed'
          ? tr(`دوباره رخ داد: ${title}`, `It’s back: ${title}`, `حدث مجددًا: ${title}`)
          : tr(`مشکل تازه: ${title}`, `New problem: ${title}`, `مشكلة جديدة: ${title}`),
      subtitle:
        count > 0
          ? tr(
              `و ${count} مشکل دیگر در تب «خطاها»`,
              `and ${count} more on the “Errors” tab`,
              `و${count} أخرى في تبويب «الأخطاء»`,
            )
          : tr('جزئیات در تب «خطاها»', 'Details on the “Errors” tab', 'التفاصيل في تبويب «الأخطاء»'),
      duration,
    });
  },
};

/** While the page is on the screen. */
export const useFollowedServer = () => useEffect(() => followServer(liveNews), []);

const lookAgainMs = 5000;

/** A silent server tells nobody that it grows old: somebody has to look. */
export function useVerdict() {
  const writing = useWriting();
  const [state, line] = [useAtomValue(liveProvider), useAtomValue(lineProvider)];
  // `now` is handed over uncalled, so React calls it for the first value and not again on each
  // render.
  const [time, setTime] = useState(now);
  useEffect(() => {
    const timer = setInterval(() => setTime(now()), lookAgainMs);
    return () => clearInterval(timer);
  }, []);
  // The clock here moves only with the timer, so news may carry a later time than `time`. With
  // 10000 on the clock and 12000 heard, 12000 is used, and the moment of judging never lies before
  // the last news.
  return { state, line, ...verdictOf(state, line, Math.max(time, state.heardAt), writing) };
}

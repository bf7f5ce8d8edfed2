/*
 * Draws one service as a row that opens its sheet when pressed. The opening is a function of its
 * own, so that the ranking's bars lead to the same sheet. Callers may pass a text that takes the
 * place of the figures at the end of the row.
 */
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { Service } from '../../logic/reports.ts';
import { serviceTitle, shortRoute } from '../../logic/services.ts';
import { countText, msText, percentText } from '../../logic/texts.ts';
import { Latin, MethodBadge, Row } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { ServiceSheet } from './service-sheet.tsx';

/**
 * The void drops the result of showAppSheet, so a press handler returns nothing. The days go along
 * because the sheet loads its own report for that period.
 */
export const openService = (service: Service, days: number) =>
  void showAppSheet(() => <ServiceSheet days={days} service={service} />);

export interface ServiceRowProps {
  service: Service;
  days: number;
  /** Instead of its figures. */
  trailing?: string;
}

export function ServiceRow({ service, days, trailing }: ServiceRowProps) {
  const writing = useWriting();
  const { t } = writing;
  // Without a trailing text the row shows the number of calls and, if there were any, one more
  // figure: the error rate once a single server error occurred, otherwise the p95 latency. So 200
  // calls with 4 errors show the rate, not the latency. The text is tested with ??, so only a
  // missing one lets the figures through.
  const { method, title, route, registered, requests, s5xx, serverErrorRate, p95Ms } = service;
  return (
    <Row
      detail={
        <>
          {title && <Latin className="block">{shortRoute(route)}</Latin>}
          {!registered && <StatusChip label={t('دیگر نیست', 'Gone', 'لم تعد موجودة')} variant="warning" />}
        </>
      }
      leading={<MethodBadge method={method} />}
      onPress={() => openService(service, days)}
      title={<Latin>{serviceTitle(service)}</Latin>}
      trailing={
        <span className="text-caption text-text-muted">
          {trailing ?? (
            <>
              <span className="block font-black text-text">{countText(requests, writing)}</span>
              {requests > 0 &&
                (s5xx > 0 ? (
                  <span className="block text-danger">{percentText(serverErrorRate * 100, writing)}</span>
                ) : (
                  <span className="block">{msText(p95Ms, writing)}</span>
                ))}
            </>
          )}
        </span>
      }
    />
  );
}

/*
 * Drives both export sheets in a browser, from the first tap to the shared file. The phone's share
 * functions are replaced throughout, and one test also fixes the clock and silences error reports.
 * Opening a sheet gives a promise that completes when it has closed, so where a test awaits it,
 * the files and requests are complete by the checks that follow.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { isoDateText } from '#core/model/jalali.ts';
import { phone } from '#core/platform/phone.ts';
import { showForTest } from '#core/ui/testing.tsx';
import type { ExportRequest } from '../logic/export-range.ts';
import { reportOf, tableOf } from '../testing.ts';
import { showExportSheet, showReportExportSheet } from './open-export-sheet.tsx';

/**
 * Without `exact` the name would also match longer names that contain it.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true });

/** Takes the place of the phone's share sheet. */
function catchShared() {
  // Handed out while still empty; later shares fill this same array.
  const shared: File[] = [];
  Object.assign(navigator, {
    canShare: () => true,
    share: async ({ files }: { files: File[] }) => void shared.push(...files),
  });
  return shared;
}

test('a report that fails can be exported again, and the sheet closes when its file was shared', async () => {
  showForTest(null);
  // The export hook passes the failure to `reportError`, which would otherwise reach the test
  // runner as an uncaught error.
  vi.stubGlobal('reportError', () => {});
  phone.now = Date.parse('2025-05-10T12:00');
  const shared = catchShared();
  const requests: ExportRequest[] = [];
  const closed = showReportExportSheet(
    (request) => {
      requests.push(request);
      if (requests.length === 1) throw new Error('No data');
      return reportOf({ fileName: 'my report' });
    },
    { title: 'Export all', presets: ['all', 'lastWeek'] },
  );
  await page.getByText('Excel').click();
  await button('Export').click();
  await expect.element(page.getByText('Export failed')).toBeVisible();
  await page.getByText('Last 7 days').click();
  await page.getByRole('switch').click({ force: true });
  await button('Export').click();
  await closed;
  // Without 'thisMonth' on offer the sheet starts with the first preset, 'all', whose range has no
  // ends.
  expect(requests[0]).toEqual({ range: {}, includeCharts: true });
  expect(requests[1]!.includeCharts).toBe(false);
  // Seven days that include today: 10 May less 6 is 4 May.
  expect(isoDateText(requests[1]!.range.from!)).toBe('2025-05-04');
  expect(shared.map(({ name, type, size }) => [name, type, size > 1000])).toEqual([
    ['my report.xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', true],
  ]);
});

test('a range of one’s own must be whole, and without periods everything is exported', async () => {
  showForTest(null);
  const build = vi.fn(() => reportOf());
  // Not awaited, as this sheet never gets to close: the export stops at the warning.
  void showReportExportSheet(build, { title: 'Export', presets: ['custom'], offerCharts: false });
  await button('Export').click();
  await expect.element(page.getByText('Select the full custom range')).toBeVisible();
  expect(build).not.toHaveBeenCalled();
  await expect.element(page.getByRole('switch')).not.toBeInTheDocument();

  showForTest(null);
  catchShared();
  const closed = showReportExportSheet(build, { title: 'Export', presets: [], offerCharts: false });
  await page.getByText('Excel').click();
  await button('Export').click();
  await closed;
  // Charts are off although the switch's state starts on, because they were not offered.
  expect(build).toHaveBeenCalledWith({ range: {}, includeCharts: false });
});

test('a table is exported by a tap on its format', async () => {
  showForTest(null);
  const shared = catchShared();
  const closed = showExportSheet(() => tableOf({ title: 'Week 1/2' }));
  await page.getByRole('button', { name: 'Excel' }).click();
  await closed;
  expect(shared[0]!.name).toBe('Week 1-2.xlsx');
});

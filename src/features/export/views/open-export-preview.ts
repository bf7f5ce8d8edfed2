// Opens the page on which an exported PDF is seen before it is printed or shared.
import { pushRoute } from '#core/navigation/index.ts';

export interface ExportPreviewPayload {
  readonly file: File;
  readonly title: string;
}

/** Completes when the page has been closed. */
export const openExportPreview = (payload: ExportPreviewPayload) => pushRoute('/app/pdf-preview', payload);

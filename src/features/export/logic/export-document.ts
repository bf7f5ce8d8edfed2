// What a feature hands over to be exported: a branded report or a plain table. Every value is a finished text; the
// writers format nothing.
import type { ReportRowTone, ReportStatTone } from '#core/model/enums.ts';

export interface ExportBrand {
  readonly name: string;
  readonly tagline: string;
  readonly colorHex: string;
  /** The host name at which the app is found. */
  readonly webAddress: string;
}

/** A label with its value: a filter, a total, a line under a table. */
export interface ExportMetaLine {
  readonly label: string;
  readonly value: string;
}

export interface ExportSummaryItem extends ExportMetaLine {
  /** A smaller third line. */
  readonly hint?: string;
  readonly tone: ReportStatTone;
  readonly emphasis?: boolean;
}

export interface ExportChartSlice {
  readonly label: string;
  readonly valueText: string;
  /** 0 to 1 of the whole. */
  readonly share: number;
  readonly colorHex: string;
}

export interface ExportChart {
  readonly title: string;
  readonly slices: readonly ExportChartSlice[];
}

export interface ExportColumn {
  readonly title: string;
  /** For amounts and counts. */
  readonly alignEnd?: boolean;
  /** The share of the table's width, beside the other columns. */
  readonly width?: number;
}

export type ExportRow = readonly string[];

export interface ExportSection {
  readonly title: string;
  readonly columns: readonly ExportColumn[];
  readonly rows: readonly ExportRow[];
  readonly total?: ExportMetaLine;
}

export interface ExportDocument {
  readonly title: string;
  readonly brand: ExportBrand;
  readonly rtl: boolean;
  readonly subtitle?: string;
  readonly summaryHeading: string;
  readonly filters: readonly ExportMetaLine[];
  readonly summary: readonly ExportSummaryItem[];
  readonly chart?: ExportChart;
  readonly columns: readonly ExportColumn[];
  readonly rows: readonly ExportRow[];
  /** The tone of each row, in the order of the rows. */
  readonly rowTones: readonly (ReportRowTone | null)[];
  readonly total?: ExportMetaLine;
  readonly sections: readonly ExportSection[];
  readonly footerNote: string;
  readonly generatedLine: string;
  /** Without an extension. */
  readonly fileName: string;
}

/** What a feature says in its report; who made it is added for all of them. */
export type ReportContent = Omit<ExportDocument, 'brand' | 'rtl' | 'footerNote'>;

export interface ExportTable {
  readonly title: string;
  readonly subtitle: string;
  readonly columns: readonly ExportColumn[];
  readonly rows: readonly ExportRow[];
  readonly footerLines: readonly ExportMetaLine[];
  /** Without an extension; else the title names the file. */
  readonly fileName?: string;
}

export const isReport = (model: ExportDocument | ExportTable): model is ExportDocument => 'brand' in model;

/** The name of the exported file without its extension, with nothing in it that a file name may not hold. */
export function exportFileBase(model: ExportDocument | ExportTable): string {
  const name = (model.fileName ?? model.title).trim().replace(/[\\/:*?"<>|\n\r\t]/g, '-');
  return name || (isReport(model) ? 'report' : 'export');
}

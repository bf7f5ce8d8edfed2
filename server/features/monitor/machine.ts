// What the machine and the server's own process have to give, measured here.
import { statfsSync } from 'node:fs';
import { cpus, freemem, loadavg, platform, totalmem } from 'node:os';
import { PerformanceObserver } from 'node:perf_hooks';

export interface Machine {
  readonly cpuPerCore: readonly number[];
  readonly cpuPercent: number | null;
  readonly memPercent: number;
  readonly memUsedBytes: number;
  readonly memTotalBytes: number;
  readonly diskPercent: number | null;
  readonly diskFreeBytes: number | null;
  readonly load1: number | null;
  readonly heapAllocBytes: number;
  readonly gcPauseMs: number;
  /** What the process has open: connections, timers, files. */
  readonly resources: number;
}

type Core = ReturnType<typeof cpus>[number]['times'];
const total = (times: Core) => times.user + times.nice + times.sys + times.idle + times.irq;

/** The share of the time between two looks in which a core worked. */
const busyPercent = (before: Core, now: Core) => {
  const passed = total(now) - total(before);
  return passed > 0 ? 100 * (1 - (now.idle - before.idle) / passed) : 0;
};

export class MachineWatch {
  #cores = cpus().map(({ times }) => times);
  #longestPause = 0;
  readonly #pauses: PerformanceObserver;
  readonly #folder: string;

  /** @param folder where the data lies: its disk is the one that may fill up */
  constructor(folder: string) {
    this.#folder = folder;
    this.#pauses = new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) this.#longestPause = Math.max(this.#longestPause, duration);
    });
    this.#pauses.observe({ entryTypes: ['gc'] });
  }

  stop() {
    this.#pauses.disconnect();
  }

  /** As it is now; of the processor and of pauses, since the last look. */
  look(): Machine {
    const cores = cpus().map(({ times }) => times);
    const cpuPerCore = cores.map((times, index) => busyPercent(this.#cores[index] ?? times, times));
    const [memTotalBytes, free] = [totalmem(), freemem()];
    const pause = this.#longestPause;
    this.#cores = cores;
    this.#longestPause = 0;
    return {
      cpuPerCore,
      cpuPercent: cpuPerCore.length > 0 ? cpuPerCore.reduce((sum, one) => sum + one, 0) / cpuPerCore.length : null,
      memPercent: 100 * (1 - free / memTotalBytes),
      memUsedBytes: memTotalBytes - free,
      memTotalBytes,
      ...this.#disk(),
      // Windows knows none.
      load1: platform() === 'win32' ? null : loadavg()[0]!,
      heapAllocBytes: process.memoryUsage().heapUsed,
      gcPauseMs: pause,
      resources: process.getActiveResourcesInfo().length,
    };
  }

  #disk() {
    try {
      const { blocks, bavail, bfree, bsize } = statfsSync(this.#folder);
      // As df counts: what is kept for the system belongs to neither.
      const used = blocks - bfree;
      return { diskPercent: (100 * used) / Math.max(used + bavail, 1), diskFreeBytes: bavail * bsize };
    } catch {
      return { diskPercent: null, diskFreeBytes: null };
    }
  }
}

/*
 * Prepares what the app reports about its device. One part encrypts a report for a given purpose;
 * the other gathers diagnostics events from the native module and the app info. Both depend on the
 * same native module: without it reports pass through unchanged and no events are collected.
 */
import { REPORT_PUBLIC_KEY } from '@/config/deployment';
import { appInfo } from '@/platform/app-info/appInfo';
import { deviceDiagnostics } from '@/platform/native-modules/deviceDiagnostics';
import { isRecord } from '../isRecord';

/** The path of the report below the wallet-app root; the server checks it after decryption. */
export type ReportPurpose = 'client/profile' | 'client/events/batch' | 'push-token';

/** The request body of a report: encrypted wherever the app can, the report itself elsewhere. */
export async function encryptDeviceReport(
  report: unknown,
  purpose: ReportPurpose,
): Promise<unknown> {
  if (!deviceDiagnostics) return report;
  // With the module present, a missing key stops the report instead of letting it go out in plain
  // form.
  if (!REPORT_PUBLIC_KEY) throw new Error('Encrypted device reporting is not configured');
  // The module receives the report as JSON text, so fields that are undefined drop out here.
  return deviceDiagnostics.encrypt(JSON.stringify(report), REPORT_PUBLIC_KEY, purpose);
}

export interface DiagnosticsEvent {
  name: 'device_environment' | 'system_environment' | 'webview_environment';
  properties: Record<string, string | number | boolean | null>;
}

const ARCHITECTURES_OF_64_BITS = ['arm64', 'arm64-v8a', 'x86_64', 'riscv64'];

/**
 * Null means unknown: an empty list says nothing about the processor, while false says that none
 * of the listed names is a 64-bit one.
 */
function supports64Bit(architectures: readonly string[]): boolean | null {
  if (architectures.length === 0) return null;
  return architectures.some((name) => ARCHITECTURES_OF_64_BITS.includes(name));
}

/** Describes device, system build and web view; nothing where the native module is missing. */
export async function collectDeviceDiagnostics({
  appVersion = '',
  appBuild = '',
}: {
  appVersion?: string;
  appBuild?: string;
} = {}): Promise<DiagnosticsEvent[]> {
  if (!deviceDiagnostics) return [];
  const collected = await deviceDiagnostics.collect();
  // An unusable answer from the module doesn't stop the events: they go out with the fallbacks
  // below and with the values from the app info.
  const details = isRecord(collected) ? collected : {};
  // Values of another type are replaced too, so a number under `rom_version` is reported as an
  // empty string.
  const text = (name: string, fallback = '') => {
    const value = details[name];
    return typeof value === 'string' ? value : fallback;
  };
  const app = { app_version: appVersion, app_build: appBuild };
  const { cpuArchitectures, totalMemory } = appInfo;
  // Three events always come back, in this order. Memory is divided by 1,048,576 and rounded, so
  // 4,294,967,296 becomes 4096; zero or a missing value becomes null. The web view status has a
  // fallback of its own, so a missing status can be told from an empty one.
  return [
    {
      name: 'device_environment',
      properties: {
        ...app,
        device_model: appInfo.deviceModel,
        brand: appInfo.brand,
        manufacturer: appInfo.manufacturer,
        os_version: appInfo.osVersion,
        android_api: appInfo.androidApiLevel,
        supported_abis: cpuArchitectures.join(','),
        supports_64_bit: supports64Bit(cpuArchitectures),
        process_64_bit: typeof details.process_64_bit === 'boolean' ? details.process_64_bit : null,
      },
    },
    {
      name: 'system_environment',
      properties: {
        ...app,
        rom_name: text('rom_name'),
        rom_version: text('rom_version'),
        rom_version_source: text('rom_version_source'),
        build_id: text('build_id'),
        build_display: text('build_display'),
        security_patch: text('security_patch'),
        is_physical_device: appInfo.isPhysicalDevice,
        total_memory_mb: totalMemory ? Math.round(totalMemory / 1_048_576) : null,
      },
    },
    {
      name: 'webview_environment',
      properties: {
        ...app,
        webview_package: text('webview_package'),
        webview_version: text('webview_version'),
        webview_status: text('webview_status', 'native_module_unavailable'),
        telemetry_version: 1,
      },
    },
  ];
}

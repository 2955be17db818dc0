// First of all: the chain libraries look for these globals when they load.
import './platform/crypto/install';
// The system may start these modules without any screen, for this task alone.
import './shell/startup/backgroundNotificationTask';
import './shell/startup/prepareDatabaseEarly';
import 'expo-router/entry';

// First of all: the chain libraries look for these globals when they load.
import './platform/crypto/install';
import 'expo-router/entry';
